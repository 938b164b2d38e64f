/*
 * Carries one device call from an HTTP request to its reply. The posted message is unpacked into a
 * head and a body, callDevice does the work, and the reply is a packed head followed by the body's
 * bytes as a stream. A request that is malformed in itself throws an HttpError, while a failure of
 * the device call travels inside a normal 200 reply.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { failureOf, packMessage, unpackMessage } from '@platform/ports/hostProtocol'
import type { DeviceAnswer } from '@platform/ports/hostProtocol'
import { callDevice } from './callDevice'
import type { DevicePath } from './callDevice'
import { HttpError } from '../../HttpError'
import { readBody } from '../../readBody'

/**
 * Node names the syscall "spawn ping" when that program can't be started, so the page learns that
 * the call is unsupported here, not that the host is silent.
 */
const isMissingProgram = (error: unknown) =>
  error instanceof Error && 'syscall' in error && String(error.syscall).startsWith('spawn')

const failed = (error: unknown): { head: DeviceAnswer<unknown>; body?: Readable } => {
  const failure = failureOf(error)
  return {
    head: { ok: false, failure: isMissingProgram(error) ? { ...failure, kind: 'unsupported' } : failure },
  }
}

const unpack = (message: Uint8Array) => {
  try {
    return unpackMessage(message)
  } catch {
    throw new HttpError({ status: 400, message: 'The message cannot be read' })
  }
}

/** Answers the page's own calls; the guard has let the caller in already. */
export const answerDeviceCall = async ({
  path,
  request,
  response,
  ca,
}: {
  path: DevicePath
  request: IncomingMessage
  response: ServerResponse
  ca?: string
}): Promise<void> => {
  if (request.method !== 'POST') throw new HttpError({ status: 405, message: 'Calls are posted' })
  const gone = new AbortController()
  response.on('close', () => gone.abort())
  // Takes at most 64 MiB, which is 67,108,864 bytes.
  const { head, body } = unpack(await readBody({ request, maxBytes: 64 * 1024 * 1024 }))
  const answer = await callDevice({ path, head, body, signal: gone.signal, ca }).then(
    ({ value, body: reply }) => ({ head: { ok: true, value } as const, body: reply }),
    failed,
  )
  // The page has left, so nobody is there to read an answer.
  if (gone.signal.aborted) return
  response.writeHead(200, { 'content-type': 'application/octet-stream', 'cache-control': 'no-store' })
  response.write(packMessage({ head: answer.head }))
  // A reply that breaks off breaks off here too, so the page never takes a part for the whole.
  await pipeline(answer.body ?? Readable.from([]), response).catch(() => response.destroy())
}
