import { useState } from 'react'
import { useDebounce } from '@kit/hooks/useDebounce'

const restMs = 800

/** What is wrong with an entry, once nobody types on: the first digit of 15 isn't yet too little. */
export function useRestedProblem(
  entry: string,
  problem: string | undefined,
): { isResting: boolean; told?: string } {
  const isResting = useDebounce(entry, restMs) === entry
  const [told, setTold] = useState<string>()
  // What has been told and still holds doesn't flicker with each further digit.
  const next = isResting || told === problem ? problem : undefined
  if (next !== told) setTold(next)
  return { isResting, told: next }
}
