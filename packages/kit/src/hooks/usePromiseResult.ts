import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useState, type DependencyList } from 'react'
import { useNetInfo } from '@components/index'
import { platform } from '@platform/index'
import {
  createPromiseRunner,
  type PromiseResultOptions,
  type RunOptions,
} from './promiseResult/createPromiseRunner'
import { useRouteIsFocused } from './useRouteIsFocused'

type UsePromiseResultOptions<Result> = PromiseResultOptions & { initResult?: Result }

type PromiseResult<Result> = {
  result: Result
  /** Missing until the first run, and without `watchLoading`. */
  isLoading: boolean | undefined
  /** Rejects when the method fails. */
  run: (options?: RunOptions) => Promise<void>
}

type Method<Result> = () => Promise<Result> | Result
type NeverEmptied<Result> = {
  initResult: Result
  undefinedResultIfError?: false
  undefinedResultIfReRun?: false
}

/** What a service answers, as state: asked for at mount, with each change of the dependencies and by `run`. */
export function usePromiseResult<Result>(
  method: Method<Result>,
  deps: DependencyList,
  options: UsePromiseResultOptions<Result> & NeverEmptied<Result>,
): PromiseResult<Result>
export function usePromiseResult<Result>(
  method: Method<Result>,
  deps: DependencyList,
  options?: UsePromiseResultOptions<Result>,
): PromiseResult<Result | undefined>
export function usePromiseResult<Result>(
  method: Method<Result>,
  deps: DependencyList,
  options: UsePromiseResultOptions<Result> = {},
): PromiseResult<Result | undefined> {
  const [result, setResult] = useState(options.initResult)
  const [isLoading, setIsLoading] = useState<boolean>()
  const [runner] = useState(() =>
    createPromiseRunner<Result>({ setResult: (next) => setResult(() => next), setIsLoading }),
  )
  // What lies over the pages, such as the lock, is there to be seen.
  const isOnPage = use(NavigationContext) !== undefined
  const isFocused = useRouteIsFocused({ disableLockScreenCheck: !isOnPage })
  const { isInternetReachable } = useNetInfo()
  const { checkIsFocused, revalidateOnFocus, revalidateOnReconnect } = options

  useEffect(() => runner.update({ method, options }))
  useEffect(() => runner.mount(), [runner])

  useEffect(() => {
    const isDue = runner.setFocused(isFocused, revalidateOnFocus)
    if (isDue) void runner.restart()
    const tellSeen = () => runner.setSeen(isFocused && platform.appState.current() === 'active')
    tellSeen()
    return platform.appState.subscribe(tellSeen)
  }, [runner, isFocused, checkIsFocused, revalidateOnFocus])

  useEffect(() => {
    if (!revalidateOnReconnect || isInternetReachable) return undefined
    // At the end of the time without a connection.
    return () => void runner.run()
  }, [runner, revalidateOnReconnect, isInternetReachable])

  useEffect(() => {
    void runner.restart()
    // oxlint-disable-next-line react/exhaustive-deps -- they are the caller's
  }, [runner, ...deps])

  return { result, isLoading, run: runner.run }
}
