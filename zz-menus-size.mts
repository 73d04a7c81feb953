/*
 * Prints the compressed first download, in bytes, of the given folder.
 */
import { firstDownload } from './tools/size';
console.log(firstDownload(process.argv[2]));
