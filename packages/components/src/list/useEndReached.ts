import { useRef } from 'react'

export type EndReachedProps = {
  onEndReached?: () => void
  /** How near the end that is, in heights of what is seen. */
  onEndReachedThreshold?: number
}

/** Turns each look at a list into one call for each time that its end comes near. */
export function useEndReached(props: EndReachedProps & { count: number }) {
  const { count, onEndReached, onEndReachedThreshold = 0.5 } = props
  const toldAt = useRef<number>(undefined)
  return (heightsToEnd: number) => {
    if (heightsToEnd > onEndReachedThreshold) {
      toldAt.current = undefined
    } else if (count > 0 && toldAt.current !== count) {
      // Once more rows have come, their end can be reached again.
      toldAt.current = count
      onEndReached?.()
    }
  }
}
