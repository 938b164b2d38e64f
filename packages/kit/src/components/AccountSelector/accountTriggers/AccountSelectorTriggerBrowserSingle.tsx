/*
 * A small toolbar trigger that shows the picture of a slot's account and opens the selector tied
 * to the slot's network. The name and the arrow join the picture only where the screen is wide
 * enough.
 */
import { Icon, listItemPressStyle, SizableText, Skeleton, useMedia, XStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { useAccountSelectorTrigger } from './useAccountSelectorTrigger'

/** The account that a site sees, for the browser's toolbar. */
export function AccountSelectorTriggerBrowserSingle({ num }: { num: number }) {
  // Read before the early return, as all hooks here must be.
  const { gtMd } = useMedia()
  const { activeAccount, showAccountSelector } = useAccountSelectorTrigger({ num, linkNetwork: true })
  const { ready, account, indexedAccount, accountName } = activeAccount
  if (!ready) return <Skeleton width="$6" height="$6" />
  // On narrow screens the picture is all that is drawn, so the label is what tells assistive
  // technology which account this is. The hit area reaches 10 beyond the edges because the picture
  // is small.
  return (
    <XStack
      role="button"
      aria-label={accountName}
      testID="browser-account-trigger"
      alignItems="center"
      gap="$2"
      maxWidth="$40"
      hitSlop={10}
      borderRadius="$2"
      {...listItemPressStyle}
      onPress={showAccountSelector}
    >
      <AccountAvatar size="small" account={account} indexedAccount={indexedAccount} />
      {gtMd && (
        <>
          <SizableText size="$bodyMdMedium" numberOfLines={1} flexShrink={1} userSelect="none">
            {accountName}
          </SizableText>
          <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" flexShrink={0} />
        </>
      )}
    </XStack>
  )
}
