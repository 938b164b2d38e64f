/*
 * Leads from the connection to a transfer server, through pairing, to the choice of direction, all
 * on one page. What it shows follows the transfer atom: the direction once the status has left
 * init, and before that the pairing form, a loader or a connection error. A code can be typed,
 * scanned or brought by a link. Received data moves the user on to the preview page by way of an
 * event.
 */
import { useEffect, useEffectEvent } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadTransferAtom } from '@background/states/atoms'
import { Dialog, Empty, Page, useForm } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EVudadTransferServerType } from '@shared/enums/vudadTransferServerType'
import { EVudadTransferStatus } from '@shared/enums/vudadTransferStatus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EVudadPages, pageSecrets, type VudadParamList } from '@shared/routes'
import { useVudadTransferExit } from '../transfer/exit/useVudadTransferExit'
import { VudadTransferExitPrevent } from '../transfer/exit/VudadTransferExitPrevent'
import { PairDevices } from '../transfer/PairDevices'
import { TransferServerRow } from '../transfer/TransferServerRow'
import { useOwnPairingCode } from '../transfer/useOwnPairingCode'
import { usePairDevices, type PairingForm } from '../transfer/usePairDevices'
import { useTransferConnection } from '../transfer/useTransferConnection'
import { VudadTransferDirection } from '../transfer/VudadTransferDirection'

/** Moves wallets from one device of the user's to another. */
export default function PageVudadTransfer() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<VudadParamList, EVudadPages.VudadTransfer>()
  const navigation = useAppNavigation<VudadParamList>()
  const keepSecret = useKeepSecret()
  const { exitTransferFlow } = useVudadTransferExit()
  const [{ websocketConnected, websocketError, status, shouldPreventExit }] = useVudadTransferAtom()
  const { reconnect } = useTransferConnection()
  // Read on mount; `readConfig` reads it again after the server has changed.
  const { result: config, run: readConfig } = usePromiseResult(
    () => backgroundApiProxy.simpleDb.vudadTransfer.getServerConfig(),
    [],
  )
  // Undefined for any server type but a custom one, and also while the config is still being read.
  const server = config?.serverType === EVudadTransferServerType.CUSTOM ? config.customServerUrl : undefined
  // Reads the config anew for what the page shows and connects anew for the socket; neither waits
  // for the other.
  const changeServer = () => {
    void readConfig()
    reconnect()
  }

  const form = useForm<PairingForm>({ defaultValues: { code: '' } })
  // Gets changeServer instead of the bare reconnect, so a reconnect that pairing asks for also
  // updates the server shown here.
  const { isPairing, pair, pairScanned } = usePairDevices({
    form,
    reconnect: changeServer,
    onRefused: exitTransferFlow,
  })
  const ownCode = useOwnPairingCode({ isPairing })

  // The route holds only a handle; the code itself is looked up in pageSecrets.
  const codeHandle = params?.codeHandle
  // As an effect event it sees the latest form, params and pairScanned without being a dependency,
  // so the effect below runs again only for another codeHandle.
  const followLink = useEffectEvent(() => {
    const code = codeHandle && pageSecrets.read(codeHandle)
    // Either the page was opened without a link, or the code behind the handle has been dropped
    // already.
    if (!code) return
    // The browser's way forward brings the page back, but nobody asks for it again.
    pageSecrets.drop(codeHandle)
    form.setValue('code', code)
    pairScanned({ code, server: params?.server })
  })
  useEffect(() => followLink(), [codeHandle])

  // keepSecret gives back a handle, so the data itself stays out of the route's params.
  useAppEvent(EAppEventBusNames.VudadTransferDataReceived, ({ data }) =>
    navigation.push(EVudadPages.VudadTransferPreview, {
      transferDataHandle: keepSecret(JSON.stringify(data)),
    }),
  )
  // The event brings the title and the description, so the reason for the exit is worded by its
  // sender.
  useAppEvent(EAppEventBusNames.VudadTransferForceExit, ({ title, description }) => {
    exitTransferFlow(0)
    Dialog.show({
      icon: 'ErrorOutline',
      tone: 'warning',
      title,
      description,
      showCancelButton: false,
      onConfirmText: formatMessage({ id: ETranslations.global_i_got_it }),
    })
  })

  const renderContent = () => {
    // Looked at before the connection, so a socket lost after pairing doesn't put the user back at
    // the pairing form.
    if (status !== EVudadTransferStatus.init) {
      return (
        <>
          <VudadTransferExitPrevent shouldPreventRemove={shouldPreventExit} />
          <VudadTransferDirection />
        </>
      )
    }
    // Part of both the connected and the failed view, so a custom server that can't be reached can
    // still be changed.
    const serverRow = <TransferServerRow server={server} onChange={changeServer} />
    if (websocketConnected) {
      return (
        <>
          <PairDevices
            ownCode={ownCode}
            server={server}
            form={form}
            isPairing={isPairing}
            onPair={pair}
            onScanned={pairScanned}
          />
          {serverRow}
        </>
      )
    }
    // Neither connected nor failed means that the attempt is still running.
    if (!websocketError) return <PageLoading isLoading onRetry={reconnect} />
    return (
      <>
        <Empty
          flex={1}
          icon="CloudOffOutline"
          title={formatMessage({ id: ETranslations.vudad_transfer_no_server })}
          description={formatMessage({ id: ETranslations.vudad_transfer_no_server_desc })}
          buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: reconnect }}
        />
        {serverRow}
      </>
    )
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.transfer_transfer })} />
      <Page.Body px="$5" pt="$2" pb="$5">
        {renderContent()}
      </Page.Body>
    </Page>
  )
}
