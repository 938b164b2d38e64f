/*
 * Makes the errors that are answered to sites. An entry is a function that builds a new
 * `BridgeError` when called, so a caller picks the case and may replace its usual text.
 */
import { BridgeError, createTimeoutError } from './bridgeErrors'

type Message = string | { message?: string }

/**
 * An empty text counts as none: `invalidParams('')` and `invalidParams({ message: '' })` both say
 * "Invalid parameters".
 */
const failure = (code: number, usual: string) => (message?: Message) =>
  new BridgeError({ code, message: (typeof message === 'string' ? message : message?.message) || usual })

/** The codes of EIP-1193, JSON-RPC 2.0 and EIP-1474. Sites' libraries go by them, not by the words. */
export const web3Errors = {
  provider: {
    userRejectedRequest: failure(4001, 'The user rejected the request'),
    unauthorized: failure(4100, 'The site is not connected to this account'),
    // Takes the code from the caller and has no usual text to fall back on.
    custom: (error: { code: number; message: string; data?: unknown }) => new BridgeError(error),
    requestTimeout: createTimeoutError,
  },
  rpc: {
    invalidInput: failure(-32000, 'Invalid input'),
    resourceUnavailable: failure(-32002, 'A request already waits for an answer'),
    methodNotSupported: failure(-32004, 'The method is not supported'),
    invalidRequest: failure(-32600, 'Invalid request'),
    methodNotFound: failure(-32601, 'The method does not exist'),
    invalidParams: failure(-32602, 'Invalid parameters'),
  },
}
