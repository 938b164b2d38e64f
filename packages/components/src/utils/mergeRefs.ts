import type { Ref } from 'react'

/** One reference for an element that its component and its caller both want. */
export const mergeRefs =
  <Target>(...refs: readonly (Ref<Target> | undefined)[]) =>
  (target: Target | null) => {
    for (const ref of refs) {
      if (typeof ref === 'function') ref(target)
      else if (ref) ref.current = target
    }
  }
