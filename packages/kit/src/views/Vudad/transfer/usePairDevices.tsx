/*
 * Holds one pending code, typed or scanned, and joins its room as soon as there is also a
 * websocket connection. A scanned code that names a server first goes through a dialog, which
 * saves that server and reconnects before the code is set. A failed attempt ends at the form's
 * code field, with the text put back for correction.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadTransferAtom } from '@background/states/atoms'
import { useInPageDialog, type FormInstance } from '@components/index'
import { EVudadTransferServerType } from '@shared/enums/vudadTransferServerType'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { readPairingCode } from '@shared/transfer/pairingCode'
import { vudadTransferSaveCustomServer } from './vudadTransferSaveCustomServer'

export type ScannedPairingCode = { code: string; server?: string }

export type PairingForm = { code: string }

type PairDevicesOptions = {
  form: FormInstance<PairingForm>
  /** After another server was chosen. */
  reconnect: () => void
  /** The user doesn't trust the server that a scanned code names. */
  onRefused: () => void
}

/** Joins the device whose code was typed or scanned. */
export function usePairDevices({ form, reconnect, onRefused }: PairDevicesOptions) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const { serviceVudadTransfer } = backgroundApiProxy
  const [{ websocketConnected }] = useVudadTransferAtom()
  const [code, setCode] = useState<string>()

  const join = useEffectEvent(async (text: string) => {
    try {
      // Parsed inside the try, so an error thrown for a malformed code is shown at the field like
      // a failed join.
      const { pairingCode, roomId } = readPairingCode(text)
      await serviceVudadTransfer.joinRoom({ roomId })
      await serviceVudadTransfer.verifyPairingCode({ pairingCode })
      form.reset()
    } catch (error) {
      form.setValue('code', text)
      form.setError('code', { message: getErrorText(error) })
    }
  })
  useEffect(() => {
    // join handles failures itself, so the code is cleared after those too. If it stayed,
    // isPairing would remain true, and entering the same code again would not trigger the effect.
    if (websocketConnected && code) void join(code).then(() => setCode(undefined))
  }, [websocketConnected, code])

  const pairScanned = ({ code: scanned, server }: ScannedPairingCode): void => {
    if (!server) return setCode(scanned)
    dialog.show({
      title: formatMessage({ id: ETranslations.transfer_transfer }),
      description: formatMessage(
        { id: ETranslations.transfer_transfer_server_custom_confirm },
        { serverName: server },
      ),
      onCancel: onRefused,
      onConfirm: async () => {
        await vudadTransferSaveCustomServer({
          customServerUrl: server,
          serverType: EVudadTransferServerType.CUSTOM,
        })
        // Until the other server answers, nothing may go to the one so far.
        await serviceVudadTransfer.disconnectWebSocket()
        reconnect()
        // Comes last because the effect joins as soon as it sees a code together with a
        // connection.
        setCode(scanned)
      },
    })
  }
  // True from the moment a code is set, so also while it still waits for the connection.
  return { isPairing: code !== undefined, pair: setCode, pairScanned }
}
