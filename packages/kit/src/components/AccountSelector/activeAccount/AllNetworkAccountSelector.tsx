/*
 * Shows a copy icon for an account on all networks, which opens a list in place of copying. A
 * press goes through `whenBackedUp` first, so the list opens only once the checks there have
 * passed. The `true` handed to the handler asks for a list without test networks.
 */
import { useIntl } from 'react-intl'
import { InteractiveIcon, Tooltip } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { useAllNetworkCopyAddressHandler } from './useAllNetworkCopyAddressHandler'
import { whenBackedUp } from './whenBackedUp'

/** Opens the list of the account's addresses. */
export function AllNetworkAccountSelector({ num, showCopyButton }: { num: number; showCopyButton: boolean }) {
  const intl = useIntl()
  const { activeAccount } = useActiveAccount({ num })
  const { isAllNetworkEnabled, handleAllNetworkCopyAddress } = useAllNetworkCopyAddressHandler({
    activeAccount,
  })
  // Without an indexed account nothing shows, even on all networks.
  if (!isAllNetworkEnabled || !showCopyButton) return null
  const title = intl.formatMessage({ id: ETranslations.global_copy_address })
  return (
    <Tooltip
      placement="bottom"
      renderContent={title}
      renderTrigger={
        <InteractiveIcon
          icon="Copy3Outline"
          size="$5"
          title={title}
          onPress={() => whenBackedUp(activeAccount, () => handleAllNetworkCopyAddress(true))}
        />
      }
    />
  )
}
