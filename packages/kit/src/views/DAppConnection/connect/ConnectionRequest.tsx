import { useIntl } from 'react-intl'
import { Alert, YStack } from '@components/index'
import {
  DAppRequestFooter,
  DAppRequestLayout,
  type DappApproveAction,
  type RiskDetection,
} from '@kit/components/DappRequest'
import { AccountSelectorCreateAddressButton } from '@kit/components/AccountSelector'
import { AccountSelectorProviderMirror, useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import { DAppAccountListStandAloneItem, useIsSlotSettled } from '@kit/components/SiteAccounts'
import { DAppRequestedPermissionContent } from './DAppRequestedPermissionContent'
import type { ConnectionSlot } from './findConnectionSlot'
import { useConnectHandler } from './useConnectHandler'

type ConnectionRequestProps = {
  slot: ConnectionSlot
  sourceInfo: DappSourceInfo
  dappApprove: DappApproveAction
  risk: RiskDetection
}

function ConnectionRequestContent({ slot, sourceInfo, dappApprove, risk }: ConnectionRequestProps) {
  const { num, connected } = slot
  const { formatMessage } = useIntl()
  const { wallet, account, network, vaultSettings } = useActiveAccount({ num }).activeAccount
  const needsHardware =
    !!vaultSettings?.softwareAccountDisabled && accountHelpers.isHdWallet({ walletId: wallet?.id })
  const isSettled = useIsSlotSettled({ num })
  const connect = useConnectHandler({ sourceInfo, slot, dappApprove })
  return (
    <>
      <DAppRequestLayout
        title={formatMessage({ id: ETranslations.dapp_connect_title })}
        origin={sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        <YStack gap="$5">
          <DAppAccountListStandAloneItem num={num} initFromHome={!connected} startWith={connected} />
          {isSettled && !account && !needsHardware && <AccountSelectorCreateAddressButton num={num} />}
          {needsHardware && (
            <Alert
              type="warning"
              title={formatMessage(
                { id: ETranslations.dapp_connect_needs_hardware_wallet },
                { network: network?.name },
              )}
            />
          )}
          {accountHelpers.isWatchingWallet({ walletId: wallet?.id }) && (
            <Alert
              type="warning"
              title={formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })}
            />
          )}
        </YStack>
        <DAppRequestedPermissionContent />
      </DAppRequestLayout>
      <DAppRequestFooter
        {...risk.footer}
        confirmButtonProps={{ disabled: !isSettled || needsHardware }}
        onConfirm={connect}
      />
    </>
  )
}

/** The account that the site would get, and what it could do with it. */
export function ConnectionRequest(props: ConnectionRequestProps) {
  const { num, networkIds } = props.slot
  const scene = { sceneName: EAccountSelectorSceneName.discover, sceneUrl: props.sourceInfo.origin }
  return (
    <AccountSelectorProviderMirror
      config={scene}
      enabledNum={[num]}
      availableNetworksMap={{ [num]: { networkIds } }}
    >
      <ConnectionRequestContent {...props} />
    </AccountSelectorProviderMirror>
  )
}
