import { useIntl } from 'react-intl'
import { Stack, Toast, useForm } from '@components/index'
import {
  DAppRequestFooter,
  DAppRequestLayout,
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { useSeen } from '@kit/hooks/useSeen'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { CustomNetworkForm } from '../customNetwork/CustomNetworkForm'
import type { CustomNetworkValues } from '../customNetwork/CustomNetworkValues'
import { NamesakeWarnings } from '../customNetwork/NamesakeWarnings'
import { useSaveNetwork } from '../customNetwork/useSaveNetwork'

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
  const end = useSeen({ isReady: true })
  const saveNetwork = useSaveNetwork(form)
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      <DAppRequestLayout
        title={formatMessage({ id: ETranslations.settings_add_network })}
        subtitle={formatMessage({ id: ETranslations.dapp_network_desc })}
        origin={$sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        <NamesakeWarnings {...form.watch()} />
        <Stack>
          <CustomNetworkForm form={form} isChainIdLocked />
          {/* By then the warnings, the name and the node were in sight. */}
          <Stack ref={end.ref} position="absolute" top="50%" width={1} height={1} />
        </Stack>
      </DAppRequestLayout>
      <DAppRequestFooter
        {...risk.footer}
        end={end}
        onConfirm={(close) =>
          saveNetwork(async (network) => {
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
