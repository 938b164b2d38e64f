import { SizableText } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'

/** Whose page it is: an address that was opened from a link has no name. */
function Address() {
  const { account } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <SizableText role="heading" aria-level={1} size="$headingLg" numberOfLines={1}>
      {accountHelpers.shortenAddress({ address: account?.address })}
    </SizableText>
  )
}

export const UrlAccountNavHeader = { Address }
