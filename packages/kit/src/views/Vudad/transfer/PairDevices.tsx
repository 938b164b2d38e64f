/*
 * Switches between this device’s own pairing code and a field for the code of the other one. The
 * form and the pairing state belong to the caller, and this component only remembers which view
 * the user picked. A typed code leaves through onPair once the form is submitted, a scanned one
 * through onScanned as soon as it is recognized.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import {
  Alert,
  Form,
  Page,
  SegmentControl,
  TextAreaInput,
  YStack,
  type FormInstance,
} from '@components/index'
import { useScanQrCode } from '@kit/hooks/scanQrCode/useScanQrCode'
import { EQRCodeHandlerNames, EQRCodeHandlerType } from '@shared/enums/qrCode'
import { ETranslations } from '@shared/locale/ETranslations'
import { PairingCode } from './PairingCode'
import type { PairingForm, ScannedPairingCode } from './usePairDevices'

type PairDevicesProps = {
  /**
   * While it is missing, PairingCode shows a skeleton and its copy button stays disabled.
   */
  ownCode?: string
  server?: string
  form: FormInstance<PairingForm>
  isPairing: boolean
  /**
   * Gets the submitted text as it is. The trim in the footer only decides whether the button is
   * enabled, so spaces around a code are still there.
   */
  onPair: (code: string) => void
  onScanned: (scanned: ScannedPairingCode) => void
}

/** One device shows its code, the other one takes it. */
export function PairDevices({ ownCode, server, form, isPairing, onPair, onScanned }: PairDevicesProps) {
  const { formatMessage } = useIntl()
  const { start } = useScanQrCode()
  // Stays undefined until the user picks a view, which leaves the choice to the form’s content.
  const [chosen, setChosen] = useState<'show' | 'enter'>()
  // A code already in the form opens the field, an empty form opens the own code. The user’s pick
  // wins over both: after choosing 'show', a filled form no longer brings back the field.
  const view = chosen ?? (form.getValues('code') ? 'enter' : 'show')
  const label = formatMessage({ id: ETranslations.vudad_transfer_code_of_other })

  // Any other kind of QR code gives back its raw text and skips onScanned. For a pairing code the
  // caller gets all the scanned data first, and only the code part is returned.
  const scan = async () => {
    const result = await start({ handlers: [EQRCodeHandlerNames.vudadTransfer] })
    if (result.type !== EQRCodeHandlerType.VUDAD_TRANSFER) return { raw: result.raw }
    onScanned(result.data)
    return { raw: result.data.code }
  }
  return (
    <YStack gap="$5">
      <SegmentControl
        aria-label={formatMessage({ id: ETranslations.transfer_transfer })}
        fullWidth
        value={view}
        onChange={setChosen}
        options={[
          { value: 'show', label: formatMessage({ id: ETranslations.vudad_transfer_show_code }) },
          { value: 'enter', label: formatMessage({ id: ETranslations.vudad_transfer_enter_code }) },
        ]}
      />
      {view === 'show' ? (
        <PairingCode code={ownCode} server={server} />
      ) : (
        <>
          <Form form={form}>
            <Form.Field name="code" label={label}>
              <TextAreaInput
                size="large"
                autoCapitalize="characters"
                autoComplete="off"
                autoCorrect={false}
                spellCheck={false}
                allowPaste
                allowScan
                startScanQrCode={scan}
                allowClear
              />
            </Form.Field>
          </Form>
          <Page.Footer
            onConfirmText={formatMessage({ id: ETranslations.vudad_transfer_pair })}
            confirmButtonProps={{ disabled: !form.watch('code').trim(), loading: isPairing }}
            onConfirm={() => form.handleSubmit(({ code }) => onPair(code))()}
          />
        </>
      )}
      <Alert
        icon="InfoCircleOutline"
        title={formatMessage({ id: ETranslations.vudad_transfer_stays_behind })}
      />
    </YStack>
  )
}
