import { memo, Suspense, useLayoutEffect, useState, type ComponentType, type ReactNode } from 'react'
import { wait } from '@shared/helpers/timingHelpers'

type Loaded<Props> = { Content: ComponentType<Props> }
type Result<Props> = Loaded<Props> | { error: unknown }

export type LoadFailureProps = { error: unknown; onRetry: () => void }

type LazyLoadOptions = {
  /** Lets what surrounds the component appear before its code is loaded. */
  delayMs?: number
  fallback?: ReactNode
  /** Stands in when the code can't be loaded. Without it drawing fails, too. */
  Failure?: ComponentType<LoadFailureProps>
}

/** Why code couldn't be loaded, where what stands in its place says so. */
export const toldByPages = new WeakSet<object>()

/** A component whose code is loaded when it is first drawn, or before that by `preload`. */
export function LazyLoad<Props extends object>(
  loader: () => Promise<{ default: ComponentType<Props> }>,
  { delayMs = 0, fallback, Failure }: LazyLoadOptions = {},
) {
  let loaded: Loaded<Props> | undefined
  let loading: Promise<Result<Props>> | undefined

  async function start(): Promise<Result<Props>> {
    try {
      if (delayMs > 0) await wait(delayMs)
      loaded = { Content: (await loader()).default }
      return loaded
    } catch (error) {
      // Whoever wants the component next tries again.
      loading = undefined
      if (error instanceof Error) toldByPages.add(error)
      return { error }
    }
  }
  const load = () => (loading ??= start())

  /** Fails when the code can't be loaded now. */
  async function preload(): Promise<void> {
    const result = await load()
    if ('error' in result) throw result.error
  }

  // Kept in state and not in `React.lazy`, whose content React holds back for 300 ms once it has shown a fallback.
  const LazyLoadContainer = memo(function LazyLoadContainer(props: Props) {
    const [shown, setShown] = useState<Result<Props> | undefined>(loaded)
    useLayoutEffect(() => {
      if (shown) return undefined
      let isMounted = true
      void load().then((result) => isMounted && setShown(result))
      return () => {
        isMounted = false
      }
    }, [shown])

    if (!shown) return fallback
    if ('Content' in shown) {
      return (
        <Suspense fallback={fallback}>
          <shown.Content {...props} />
        </Suspense>
      )
    }
    if (!Failure) throw shown.error
    return <Failure error={shown.error} onRetry={() => setShown(undefined)} />
  })
  return Object.assign(LazyLoadContainer, { preload })
}
