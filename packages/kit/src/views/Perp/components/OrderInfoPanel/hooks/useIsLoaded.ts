import { usePerpsAccountLoadingInfoAtom, usePerpsActiveAccountAtom } from '@background/states/atoms'

/** Whether a list of the active account is known; without an account, it is known to be empty. */
export function useIsLoaded({ accountAddress }: { accountAddress?: string }): boolean {
  const [active] = usePerpsActiveAccountAtom()
  const [{ selectAccountLoading: isChanging }] = usePerpsAccountLoadingInfoAtom()
  return active.accountAddress === null ? !isChanging : accountAddress !== undefined
}
