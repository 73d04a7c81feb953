/*
 * Checks which replies `acceptEmptyReplies` gives an empty text, by letting it wrap a fake
 * `nativePromise` that answers with the row's reply.
 */
import { acceptEmptyReplies } from './native-http';

type Call = (plugIn: string, method: string) => Promise<unknown>;

it.each([
  { name: 'null', plugIn: 'CapacitorHttp', reply: { data: null }, expected: '' },
  { name: 'a missing content', plugIn: 'CapacitorHttp', reply: {}, expected: '' },
  {
    name: "an iPhone's error message for an empty content",
    plugIn: 'CapacitorHttp',
    reply: { data: 'The data is not in the correct format.', headers: { 'Content-Length': '0' } },
    expected: '',
  },
  { name: 'a content', plugIn: 'CapacitorHttp', reply: { data: [1] }, expected: [1] },
  { name: "another plug-in's null", plugIn: 'Camera', reply: { data: null }, expected: null },
])('hands the shell $expected for $name', async ({ plugIn, reply, expected }) => {
  const shell: { nativePromise: Call } = { nativePromise: async () => reply };
  Object.assign(window, { Capacitor: shell });
  acceptEmptyReplies();
  // The wrapper sits on `shell` itself and holds the old function, so the call below works without
  // the global.
  Reflect.deleteProperty(window, 'Capacitor');
  // `data` is overridden last, so the reply `{}` must come back as `{ data: '' }`, while other
  // fields such as `headers` stay.
  expect(await shell.nativePromise(plugIn, 'request')).toEqual({ ...reply, data: expected });
});
