/*
 * Draws overlapping avatars for the first accounts of a site and a number for the rest. The
 * connection info holds only ids, so the accounts are loaded from the background first, and again
 * when accountsInfo changes. The number needs no loading and can appear before the avatars.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'
import { listItemPressStyle, SizableText, Stack, XStack, type StackProps } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'

const shownCount = 2

/**
 * Not each account has an indexed one; without its id that second request is left out.
 */
async function loadAccount({ accountId, networkId = '' }: ConnectionAccountInfo) {
  const { serviceAccount } = backgroundApiProxy
  const account = await serviceAccount.getAccount({ accountId, networkId })
  const id = account.indexedAccountId
  return {
    account,
    networkId,
    indexedAccount: id ? await serviceAccount.getIndexedAccount({ id }) : undefined,
  }
}

type AvatarStackTriggerProps = Omit<StackProps, 'children'> & {
  accountsInfo: readonly ConnectionAccountInfo[]
}

/** The first accounts of a site that has several, and how many more there are. */
export function AvatarStackTrigger({ accountsInfo, ...props }: AvatarStackTriggerProps) {
  const { formatMessage } = useIntl()
  // Only the accounts to be shown are loaded. Promise.all keeps their order, and if one can't be
  // loaded none of them is returned.
  const { result: accounts = [] } = usePromiseResult(
    () => Promise.all(accountsInfo.slice(0, shownCount).map(loadAccount)),
    [accountsInfo],
  )
  // Five accounts give "+3"; with two it is 0 and no number is drawn.
  const more = accountsInfo.length - shownCount
  // The negative zIndex puts each avatar under the one before it. The testID follows the spread
  // props, so a caller can't replace it.
  return (
    <XStack
      role="button"
      aria-label={formatMessage({ id: ETranslations.global_accounts })}
      alignItems="center"
      hitSlop={10}
      borderRadius="$2"
      {...listItemPressStyle}
      {...props}
      testID="multi-avatar"
    >
      {accounts.map((avatar, index) => (
        <Stack
          key={avatar.account.id}
          ml={index === 0 ? 0 : '$-1'}
          zIndex={-index}
          borderWidth={2}
          borderColor="$bgApp"
          borderRadius="$2.5"
        >
          <AccountAvatar size="small" {...avatar} />
        </Stack>
      ))}
      {more > 0 && (
        <Stack ml="$1" px="$1" borderRadius="$1" bg="$bgStrong">
          <SizableText size="$bodySmMedium" color="$textSubdued">
            +{more}
          </SizableText>
        </Stack>
      )}
    </XStack>
  )
}
