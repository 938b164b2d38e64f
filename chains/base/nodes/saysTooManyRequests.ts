const limit =
  /too many requests|rate.?limit|request (count|limit) (exceeded|reached)|compute units per second/i
/** A batch may only be too long, and contracts have limits of their own. */
const otherLimit = /batch|revert|simulat/i

/** Whether a node, or what stands before it, is asked too often: each further question makes that worse. */
export function saysTooManyRequests({ text, code }: { text: string; code?: unknown }): boolean {
  const words = text.slice(0, 500)
  return !otherLimit.test(words) && (code === 429 || limit.test(words))
}
