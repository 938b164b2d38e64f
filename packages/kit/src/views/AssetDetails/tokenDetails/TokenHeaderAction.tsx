/*
 * Chooses what stands at the right of the header: nothing for a native coin or where no address is
 * known, the list of contracts for an aggregate token with several tabs, and otherwise a menu to
 * copy the address or look it up. Missing tabs count as an empty list, so until they have loaded
 * an aggregate token is judged by its own address and network.
 */
import { useIntl } from 'react-intl'
import { ActionList, HeaderIconButton, useClipboard, type ActionListItemProps } from '@components/index'
import { useNetwork } from '@kit/hooks/useNetwork'
import { openTokenDetailsUrl } from '@kit/utils/openExplorer'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountToken } from '@shared/types/serverToken'
import { ContractAddresses } from './ContractAddresses'
import type { AnyTokenTab } from './TokenTab'

/** The ways to the token's contract, or to those on its networks. A native coin has none. */
export function TokenHeaderAction({ token, tabs = [] }: { token: AccountToken; tabs?: AnyTokenTab[] }) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  // An asset of several networks that can be used on one has its contract there.
  const { address, networkId } = (token.isAggregateToken && tabs[0]?.token) || token
  // Called ahead of the returns below, as a hook must be, even if no menu follows.
  const { explorerURL } = useNetwork({ networkId }) ?? {}
  if (token.isNative) return null
  if (token.isAggregateToken && tabs.length > 1) return <ContractAddresses tabs={tabs} />
  if (!address) return null
  const title = formatMessage({ id: ETranslations.global_more })
  // Built in any case, but put into the menu only if the network has an explorer URL.
  const explorerItem: ActionListItemProps = {
    label: formatMessage({ id: ETranslations.global_view_in_blockchain_explorer }),
    icon: 'OpenOutline',
    onPress: () => openTokenDetailsUrl({ networkId, tokenAddress: address }),
  }
  return (
    <ActionList
      title={title}
      renderTrigger={<HeaderIconButton icon="DotHorOutline" title={title} />}
      items={[
        {
          label: formatMessage({ id: ETranslations.global_copy_token_contract }),
          icon: 'Copy3Outline',
          onPress: () => copyText(address),
        },
        ...(explorerURL ? [explorerItem] : []),
      ]}
    />
  )
}
