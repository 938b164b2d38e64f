/*
 * Renders the button that opens the approval list in bulk revoke mode. The account, network and
 * wallet come from the first slot of the account selector, while the approvals with their tokens
 * and contracts come from the approval list state. All of it travels as route params.
 */
import { useIntl } from 'react-intl'
import { IconButton } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import {
  useApprovalListAtom,
  useContractMapAtom,
  useTokenMapAtom,
} from '@kit/states/jotai/contexts/approvalList'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalApprovalManagementRoutes, EModalRoutes } from '@shared/routes'

/** The way to revoke many approvals at once. */
export function ApprovalSettings() {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const { account, network, wallet, indexedAccount } = useActiveAccount({ num: 0 }).activeAccount
  const [{ approvals }] = useApprovalListAtom()
  const [{ tokenMap }] = useTokenMapAtom()
  const [{ contractMap }] = useContractMapAtom()
  // The params hold what the last render read, so later changes of the atoms don't reach the
  // opened page through them. Ids not known yet become empty strings, while `indexedAccountId` may
  // stay undefined.
  const manage = () =>
    navigation.pushModal(EModalRoutes.ApprovalManagementModal, {
      screen: EModalApprovalManagementRoutes.ApprovalList,
      params: {
        walletId: wallet?.id ?? '',
        accountId: account?.id ?? '',
        networkId: network?.id ?? '',
        indexedAccountId: indexedAccount?.id,
        isBulkRevokeMode: true,
        approvals,
        tokenMap,
        contractMap,
      },
    })
  return (
    <IconButton
      icon="SliderHorOutline"
      title={intl.formatMessage({ id: ETranslations.wallet_approval_manage_title })}
      variant="tertiary"
      size="small"
      onPress={manage}
    />
  )
}
