/*
 * Collects a request's body in memory and gives up with status 413 once it exceeds the caller's
 * limit.
 */
import type { IncomingMessage } from 'node:http'
import { HttpError } from './HttpError'

const tooLong = () => new HttpError({ status: 413, message: 'The body is too long' })

export const readBody = async ({
  request,
  maxBytes,
}: {
  request: IncomingMessage
  maxBytes: number
}): Promise<Uint8Array> => {
  if (Number(request.headers['content-length'] ?? 0) > maxBytes) throw tooLong()
  const chunks: Uint8Array[] = []
  let length = 0
  for await (const chunk of request) {
    // A chunked request declares no length, so the bytes are counted as they come. Exactly
    // maxBytes still passes.
    length += chunk.length
    if (length > maxBytes) throw tooLong()
    chunks.push(chunk)
  }
  return Buffer.concat(chunks)
}
