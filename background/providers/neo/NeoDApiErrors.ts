/*
 * Holds the error record that NEO sites are given for bad input, and throws it as the data of a
 * -32602 error.
 */
import type { NeoDApiError } from '@bridge/neoMessages'
import { web3Errors } from '@bridge/web3Errors'

export const NeoDApiErrors = {
  MALFORMED_INPUT: { type: 'MALFORMED_INPUT', description: 'Please check your input', data: null },
} satisfies Record<string, NeoDApiError>

/** The page hands the record itself to its site. */
export function refuseInput(): never {
  const { MALFORMED_INPUT: data } = NeoDApiErrors
  throw web3Errors.provider.custom({ code: -32602, message: data.description, data })
}
