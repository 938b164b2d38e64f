import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { Address as ShortAddress } from '../Address/Address'

/** Whose page it is: an address that was opened from a link has no name. */
function Address() {
  const { account, network } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <ShortAddress
      isShort
      address={account?.address ?? ''}
      networkId={network?.id}
      role="heading"
      aria-level={1}
      size="$headingLg"
      color="$text"
    />
  )
}

export const UrlAccountNavHeader = { Address }
