/*
 * Builds a typed relay request from an unchecked head, refusing schemes other than http and https.
 */
import type { RelayRequest } from '@platform/ports/hostProtocol'
import { readFields, readText } from '../../readFields'

export const parseRelayRequest = (head: unknown): RelayRequest => {
  const fields = readFields(head)
  const url = new URL(readText(fields, 'url'))
  if (!['http:', 'https:'].includes(url.protocol)) throw new TypeError(`${url.protocol} is not relayed`)
  const headers = readFields(fields.headers)
  // The method is in capitals because sendToAddress compares it with GET and HEAD. Optional fields
  // are left out entirely when not sent.
  return {
    url: url.href,
    method: readText(fields, 'method').toUpperCase(),
    headers: Object.fromEntries(Object.keys(headers).map((name) => [name, readText(headers, name)])),
    ...(fields.ip !== undefined && { ip: readText(fields, 'ip') }),
    ...(fields.serverName !== undefined && { serverName: readText(fields, 'serverName') }),
  }
}
