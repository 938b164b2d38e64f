import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readErrorFields } from '@shared/errors/readErrorFields'

const EXPIRED_TOKEN = 50_401

/** Whether the Lightning service doesn't take the account's token any more. The wallet server passes that on. */
export function isAuthError(error: unknown): boolean {
  const { code, data } = readErrorFields(error)
  const passedOn = isPlainObject(data) && isPlainObject(data.data) ? data.data.code : undefined
  return code === EXPIRED_TOKEN || passedOn === EXPIRED_TOKEN
}
