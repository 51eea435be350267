// Some pictures follow what the story says.
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const folder = path.join(path.dirname(fileURLToPath(import.meta.url)), '../../assets/story');

export function readStory() {
    const files = fs.readdirSync(folder, { recursive: true }).filter((file) => file.endsWith('.xml')).sort();
    return files.map((file) => fs.readFileSync(path.join(folder, file), 'utf8')).join('\n');
}
