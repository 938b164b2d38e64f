import type { IncomingMessage } from 'node:http'

export const readBody = async ({
  request,
  maxBytes = 64 * 1024 * 1024,
}: {
  request: IncomingMessage
  maxBytes?: number
}): Promise<Uint8Array<ArrayBuffer>> => {
  const chunks: Buffer[] = []
  let length = 0
  for await (const chunk of request as AsyncIterable<Buffer>) {
    length += chunk.length
    if (length > maxBytes) throw new RangeError('The body is too long')
    chunks.push(chunk)
  }
  return new Uint8Array(Buffer.concat(chunks))
}
