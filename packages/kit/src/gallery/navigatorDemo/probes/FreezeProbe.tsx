import { useDebugValue, useEffect, useState } from 'react'
import { SizableText } from '@components/index'

const tickMs = 5000

/** Counts on while the page is frozen: what is shown stands still, and catches up. */
export function useFreezeProbe(componentName: string, { pause = false }: { pause?: boolean } = {}): number {
  const [count, setCount] = useState(0)
  useDebugValue(`${componentName}: ${count}`)
  useEffect(() => {
    const timer = setInterval(() => {
      if (!pause) setCount((before) => before + 1)
    }, tickMs)
    return () => clearInterval(timer)
  }, [pause])
  return count
}

export function FreezeProbe({ componentName }: { componentName: string }) {
  const count = useFreezeProbe(componentName)
  return <SizableText>{`${componentName} Rerender Count: ${count}`}</SizableText>
}
