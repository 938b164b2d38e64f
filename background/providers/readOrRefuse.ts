import { web3Errors } from '@bridge/web3Errors'

/** The site hears what is wrong with what it asks, before the user is bothered with it. */
export function readOrRefuse<Result>(read: () => Result): Result {
  try {
    return read()
  } catch (error) {
    throw web3Errors.rpc.invalidParams(error instanceof Error ? error.message : undefined)
  }
}
