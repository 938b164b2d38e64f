/*
 * Picks the device function for a path and brings its result into one shape. The fields of the
 * head are read and checked on the way in, and a failure is left to the caller. Only a relayed
 * request returns a body; the others answer with a value alone.
 */
import type { Readable } from 'node:stream'
import { devicePaths } from '@platform/ports/hostProtocol'
import { connect } from './connect'
import { describeNetwork } from './describeNetwork'
import { lookup } from './lookup'
import { ping } from './ping'
import { readFields, readText } from '../../readFields'
import { parseRelayRequest } from './parseRelayRequest'
import { sendRequest } from './sendRequest'

export type DevicePath = (typeof devicePaths)[keyof typeof devicePaths]

/** Does what the page asked of the device; what comes back as bytes comes as a stream. */
export const callDevice = async ({
  path,
  head,
  body,
  signal,
  ca,
}: {
  path: DevicePath
  head: unknown
  body: Uint8Array
  signal: AbortSignal
  ca?: string
}): Promise<{ value: unknown; body?: Readable }> => {
  const fields = readFields(head)
  switch (path) {
    case devicePaths.request: {
      const request = parseRelayRequest(fields)
      // The bytes are copied into a buffer of their own, the type that sendRequest asks for.
      const relayed = await sendRequest({ request, body: new Uint8Array(body), signal, ca })
      return { value: relayed.reply, body: relayed.body }
    }
    case devicePaths.lookup:
      return { value: await lookup({ hostname: readText(fields, 'hostname') }) }
    case devicePaths.connect:
      // A missing port becomes NaN, which net.connect refuses, so the call fails instead of
      // guessing one.
      return { value: await connect({ host: readText(fields, 'host'), port: Number(fields.port), signal }) }
    case devicePaths.ping:
      return { value: await ping({ host: readText(fields, 'host'), signal }) }
    case devicePaths.describeNetwork:
      return { value: await describeNetwork() }
  }
}
