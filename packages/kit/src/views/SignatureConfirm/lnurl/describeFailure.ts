import { KelvraError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'

const internalError = -32603

/** For a site, which would take an error without a number for a refusal by the user. */
export const describeFailure = (error: unknown): KelvraError =>
  new KelvraError({ code: internalError, message: getErrorText(error) })
