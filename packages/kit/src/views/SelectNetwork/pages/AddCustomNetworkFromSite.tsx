/*
 * Lets the user look over, change and confirm a network that a site has asked for. The request
 * fills the form, and the page shows the site's origin with what the risk detection says about it.
 * Confirming saves the network through useSaveNetwork and then answers the site with the saved
 * one, so edits made in the form count.
 */
import { useIntl } from 'react-intl'
import { Toast, useForm } from '@components/index'
import {
  DAppRequestFooter,
  DAppRequestLayout,
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { CustomNetworkForm } from '../customNetwork/CustomNetworkForm'
import type { CustomNetworkValues } from '../customNetwork/CustomNetworkValues'
import { NamesakeWarning } from '../customNetwork/NamesakeWarning'
import { useSaveNetwork } from '../customNetwork/useSaveNetwork'

/**
 * The request has the chain id as a number while the form holds text, so 137 becomes "137" below.
 */
type AskedNetwork = Omit<CustomNetworkValues, 'chainId'> & { chainId: number }

/** A site asks for a network that the wallet doesn't have. The chain id stays: the site goes on with that one. */
export default withDappRequest<AskedNetwork>(function AddCustomNetworkFromSite({ request }) {
  const { $sourceInfo, networkName, rpcUrl, chainId, symbol, blockExplorerUrl } = request
  const { formatMessage } = useIntl()
  const dappApprove = useDappApproveAction($sourceInfo)
  const risk = useRiskDetection($sourceInfo)
  const form = useForm<CustomNetworkValues>({
    defaultValues: { networkName, rpcUrl, chainId: String(chainId), symbol, blockExplorerUrl },
  })
  // No question is passed along, because the warning about a namesake already stands above the
  // form. It gets the watched values, so it follows what the user types.
  const saveNetwork = useSaveNetwork(form)
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      <DAppRequestLayout
        title={formatMessage({ id: ETranslations.settings_add_network })}
        subtitle={formatMessage({ id: ETranslations.dapp_network_desc })}
        origin={$sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        <NamesakeWarning {...form.watch()} />
        <CustomNetworkForm form={form} isChainIdLocked />
      </DAppRequestLayout>
      <DAppRequestFooter
        {...risk.footer}
        onConfirm={(close) =>
          saveNetwork(async (network) => {
            // The site is answered before success is logged and shown. If the answer fails, the
            // error goes back to useSaveNetwork, which reports it, and neither of the two happens.
            await dappApprove.resolve({ result: network, close })
            defaultLogger.account.wallet.customNetworkAdded({ chainID: network.chainId })
            const id = ETranslations.custom_network_add_custom_network_successfully_toast_text
            Toast.success({ title: formatMessage({ id }) })
          })
        }
      />
    </DappOpenModalPage>
  )
})
