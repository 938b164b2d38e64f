import { isError } from 'ethers'
import { NodeSilent } from './chain/NodeSilent'
import { WalletServerError } from './WalletServerError'

/** The node's library passes the system's own codes on, such as ECONNREFUSED. */
const isWithoutAnswer = (error: Error) =>
  isError(error, 'TIMEOUT') ||
  isError(error, 'SERVER_ERROR') ||
  ('code' in error && typeof error.code === 'string' && /^E[A-Z]+$/.test(error.code))

export const describeFailure = (error: unknown): { code: number; message: string } => {
  if (error instanceof WalletServerError) return { code: error.code, message: error.message }
  if (!(error instanceof Error)) return { code: 500, message: 'The local wallet server failed' }
  if (isWithoutAnswer(error)) return describeFailure(new NodeSilent())
  // Failed calls to the node have the whole request in their message, and its gist beside it.
  const gist =
    'shortMessage' in error && typeof error.shortMessage === 'string' ? error.shortMessage : error.message
  return { code: 500, message: gist || 'The local wallet server failed' }
}
