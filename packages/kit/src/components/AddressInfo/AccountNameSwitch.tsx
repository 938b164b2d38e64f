/*
 * Draws an account's name as a badge that works as a button: a press fetches the account's record
 * from the background and hands it on, with the network, to be switched to. The button is wrapped
 * in the home selector's provider, so that useSwitchAccount runs beneath it.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Badge, focusRing, Icon } from '@components/index'
import { useSwitchAccount } from '@kit/hooks/useSwitchAccount'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'

type AccountNameSwitchProps = { name: string; accountId: string; networkId: string }

function NameButton({ name, accountId, networkId }: AccountNameSwitchProps) {
  const switchAccount = useSwitchAccount()
  const press = () =>
    tryWithToast(async () => {
      const { serviceAccount } = backgroundApiProxy
      // The id is of one of two kinds. It names a stored account if the account is one of the
      // others, and an indexed account if not, and the record is passed under the matching key.
      const other = accountHelpers.isOthersAccount({ accountId })
        ? { account: await serviceAccount.getDBAccount({ accountId }) }
        : { indexedAccount: await serviceAccount.getIndexedAccount({ id: accountId }) }
      await switchAccount({ ...other, networkId })
    })
  return (
    <Badge
      role="button"
      badgeType="success"
      gap="$0.5"
      hitSlop={{ top: 12, bottom: 12 }}
      focusVisibleStyle={focusRing}
      onPress={press}
    >
      <Badge.Text>{name}</Badge.Text>
      <Icon name="ChevronRightSmallOutline" size="$4" color="$iconSuccess" />
    </Badge>
  )
}

/** The name of an own account, which leads to it. */
export const AccountNameSwitch = (props: AccountNameSwitchProps) => (
  <HomeAccountSelectorProviderMirror>
    <NameButton {...props} />
  </HomeAccountSelectorProviderMirror>
)
