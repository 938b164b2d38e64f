import type { CodePicture, CodeRequest } from './CodeRequest'

/** Reads codes beside the page, which a busy picture would hold up. */
export function createCodeReader() {
  const worker = new Worker(new URL('./codeWorker.ts', import.meta.url), { type: 'module' })
  const read = (picture: CodePicture, { isPhoto = false } = {}): Promise<string | undefined> =>
    new Promise((resolve, reject) => {
      const { port1, port2 } = new MessageChannel()
      port1.addEventListener('message', ({ data }: MessageEvent<string | undefined>) => {
        port1.close()
        resolve(data)
      })
      port1.start()
      worker.addEventListener('error', () => reject(new Error('No code reader')), { once: true })
      const request: CodeRequest = { picture, isPhoto }
      worker.postMessage(request, [picture, port2])
    })
  return {
    read,
    /** The first picture takes far longer than all others, so it should be none that matters. */
    warmUp: async (): Promise<void> => {
      await read(await createImageBitmap(new ImageData(640, 480)))
    },
    close: () => worker.terminate(),
  }
}
