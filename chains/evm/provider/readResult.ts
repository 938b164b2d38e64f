/** A call that fails inside a batch has its error in the result's place. */
export function readResult(answer: unknown): unknown {
  if (answer instanceof Error) throw answer
  return answer
}
