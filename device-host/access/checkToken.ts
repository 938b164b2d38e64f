/*
 * Lets a request pass only if its header carries the host's token, and ends it with a 403
 * otherwise. Both texts are hashed before they are compared.
 */
import { createHash, timingSafeEqual } from 'node:crypto'
import type { IncomingHttpHeaders } from 'node:http'
import { hostTokenHeader } from '@platform/ports/hostProtocol'
import { HttpError } from '../HttpError'

/**
 * SHA-256 gives 32 bytes for a text of whatever length, and timingSafeEqual throws if its two
 * inputs differ in length.
 */
const digest = (text: string) => createHash('sha256').update(text).digest()

/** Compared as digests, whose lengths and timing tell nothing of the token. */
export const isRightToken = ({ given, token }: { given: unknown; token: string }): boolean =>
  timingSafeEqual(digest(String(given ?? '')), digest(token))

export const checkToken = ({ headers, token }: { headers: IncomingHttpHeaders; token: string }): void => {
  if (!isRightToken({ given: headers[hostTokenHeader], token })) {
    throw new HttpError({ status: 403, message: 'Open the address that "npm start" printed' })
  }
}
