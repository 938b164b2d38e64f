import { NodeSilent } from '../chains/NodeSilent'
import { ServerError } from './ServerError'

/** The chains' libraries name it so, or pass the system's own codes on, such as ECONNREFUSED. */
const isWithoutAnswer = (error: Error) =>
  'code' in error && typeof error.code === 'string' && /^(TIMEOUT|SERVER_ERROR|E[A-Z]+)$/.test(error.code)

export const describeFailure = (error: unknown): { code: number; message: string } => {
  if (error instanceof ServerError) return { code: error.code, message: error.message }
  if (!(error instanceof Error)) return { code: 500, message: 'The local server failed' }
  if (isWithoutAnswer(error)) return describeFailure(new NodeSilent())
  // Failed calls to a node have the whole request in their message, and its gist beside it.
  const gist =
    'shortMessage' in error && typeof error.shortMessage === 'string' ? error.shortMessage : error.message
  return { code: 500, message: gist || 'The local server failed' }
}
