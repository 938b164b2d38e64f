/*
 * Gives a call the login it came with, and ends it with the login-ended code when there is none.
 */
import { VUDAD_LOGIN_ENDED_CODE } from '@shared/endpoints/VUDAD_LOGIN_ENDED_CODE'
import { ServerError } from '../ServerError'
import type { CallContext, Caller } from '../Service'

/** Who is logged in. */
export const readCaller = ({ caller }: Pick<CallContext, 'caller'>): Caller => {
  if (caller) return caller
  throw new ServerError({ code: VUDAD_LOGIN_ENDED_CODE, message: 'Log in first' })
}
