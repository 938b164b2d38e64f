/*
 * Answers one call of the page: unpacks the message, runs the relay, lookup, connect or ping that
 * the path names, and packs the outcome. Success and failure both travel in the head of a 200
 * answer, so the page reads the result there and not from the status. A relayed reply streams its
 * body behind that head.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { pipeline } from 'node:stream/promises'
import { devicePaths, failureOf, packMessage, unpackMessage } from '@shared/endpoints/hostProtocol'
import type { DeviceAnswer, RelayRequest } from '@shared/endpoints/hostProtocol'
import { connect } from './network/connect'
import { lookup } from './network/lookup'
import { ping } from './network/ping'
import { readBody } from './readBody'
import { sendRequest } from './relay/sendRequest'

/**
 * Node names the failed start of a program this way, which tells a machine without ping from a
 * ping that failed.
 */
const isMissingProgram = (error: unknown) => error instanceof Error && 'syscall' in error && error.syscall === 'spawn ping'

/** What the page asks of the device. The guard has let the caller in already. */
export const answerDeviceCall = async ({
  path,
  request,
  response,
  ca,
}: {
  path: string
  request: IncomingMessage
  response: ServerResponse
  ca?: string[]
}): Promise<void> => {
  // Stops the work once the page has gone. `close` also comes after a normal end, when nothing is
  // left to stop.
  const gone = new AbortController()
  response.on('close', () => gone.abort())
  const { signal } = gone
  const answer = (head: DeviceAnswer<unknown>) => {
    response.writeHead(200, { 'content-type': 'application/octet-stream', 'cache-control': 'no-store' })
    response.write(packMessage({ head }))
  }

  const { head, body } = unpackMessage(await readBody({ request }))
  try {
    if (path === devicePaths.request) {
      // Awaited before the head is written, so a request that fails here can still be answered as
      // a failure below.
      const relayed = await sendRequest({ head: head as RelayRequest, body: new Uint8Array(body), signal, ca })
      answer({ ok: true, value: relayed.reply })
      // A reply that breaks off breaks off here too, so the page never takes a part for the whole.
      await pipeline(relayed.body, response).catch(() => response.destroy())
      // The pipeline has ended the response already.
      return
    }
    const calls = { [devicePaths.lookup]: lookup, [devicePaths.connect]: connect, [devicePaths.ping]: ping }
    // The call finishes before `answer` writes, so a failure never follows a head that said ok.
    // `signal` comes last, so that nothing in the head can replace it.
    answer({ ok: true, value: await calls[path]({ ...head, signal }) })
  } catch (error) {
    const failure = failureOf(error)
    answer({ ok: false, failure: isMissingProgram(error) ? { ...failure, kind: 'unsupported' } : failure })
  }
  response.end()
}
