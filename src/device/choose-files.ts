export interface FileChoice {
  /** File types as the file field takes them: "image/*", or endings such as ".pdf,.docx". */
  accept?: string;
  multiple?: boolean;
  /** Phones open the camera in place of the files. */
  camera?: boolean;
}

export interface ChosenFile {
  name: string;
  /** The content as a data URL, once it has been read. */
  content: Promise<string>;
}

/** Lets the user choose files; none when they close the chooser. */
export async function chooseFiles({ accept, multiple, camera }: FileChoice): Promise<ChosenFile[]> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = accept ?? '';
  input.multiple = !!multiple;
  input.hidden = true;
  if (camera) input.setAttribute('capture', 'environment');
  // Safari forgets a field that stands nowhere.
  document.body.append(input);
  await new Promise((resolve) => {
    input.addEventListener('change', resolve);
    input.addEventListener('cancel', resolve);
    input.click();
  });
  input.remove();
  return [...(input.files ?? [])].map((file) => ({ name: file.name, content: dataUrl(file) }));
}

function dataUrl(file: File): Promise<string> {
  const reader = new FileReader();
  return new Promise((resolve, reject) => {
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error ?? new Error(`${file.name} cannot be read.`));
    reader.readAsDataURL(file);
  });
}
