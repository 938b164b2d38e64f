import { WalletServerError } from './WalletServerError'

export const describeFailure = (error: unknown): { code: number; message: string } => {
  if (error instanceof WalletServerError) return { code: error.code, message: error.message }
  if (!(error instanceof Error)) return { code: 500, message: 'The local wallet server failed' }
  // Failed calls to the node have the whole request in their message, and its gist beside it.
  const gist =
    'shortMessage' in error && typeof error.shortMessage === 'string' ? error.shortMessage : error.message
  return { code: 500, message: gist || 'The node does not answer' }
}
