import { NodeSilent } from '../chains/NodeSilent'
import { ServerError } from './ServerError'

/** The chains' libraries name it so, or pass the system's own codes on, such as ECONNREFUSED. */
const isWithoutAnswer = (error: Error) =>
  'code' in error && typeof error.code === 'string' && /^(TIMEOUT|SERVER_ERROR|E[A-Z]+)$/.test(error.code)

export const describeFailure = (error: unknown): { code: number; message: string } => {
  if (error instanceof ServerError) return { code: error.code, message: error.message }
  if (!(error instanceof Error)) return { code: 500, message: 'The local server failed' }
  if (isWithoutAnswer(error)) return describeFailure(new NodeSilent())
  return { code: 500, message: readGist(error) || 'The local server failed' }
}

const readText = (error: object, name: string): string | undefined => {
  const text: unknown = Reflect.get(error, name)
  return typeof text === 'string' ? text : undefined
}

/** Failed calls to a node have the whole request in their message. Beside it stand the node's own words, or its gist. */
function readGist(error: Error): string {
  const fromNode = 'error' in error && error.error instanceof Object && readText(error.error, 'message')
  return fromNode || readText(error, 'shortMessage') || error.message
}
