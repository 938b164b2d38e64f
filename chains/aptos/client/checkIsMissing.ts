import { readNodeProblem } from './readNodeProblem'

/** A clear "no" to the question, and not to the way in which it was asked. */
export const checkIsMissing = (error: unknown): boolean =>
  /(transaction|account|resource)[ _]not[ _]found/.test(readNodeProblem(error))
