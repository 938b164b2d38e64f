import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'

/** Of the account that the home page shows. Empty where there is none. */
export function useHomeAccountIds() {
  const { account, network } = useActiveAccount({ num: 0 }).activeAccount
  return { accountId: account?.id ?? '', networkId: network?.id ?? '' }
}
