/*
 * Lets the user type a nonce and read the raw data of the transactions, all taken from the store
 * of the confirmation page. The typed nonce goes back to the store as digits only, and
 * TxConfirmActions reads it there when it sends. Each unsigned transaction is paired with the
 * decoded one at the same index.
 */
import { useIntl } from 'react-intl'
import { Input, YStack } from '@components/index'
import {
  useDecodedTxsAtom,
  useSendTxStatusAtom,
  useSignatureConfirmActions,
  useTxAdvancedSettingsAtom,
  useUnsignedTxsAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { AdvancedSettings } from './AdvancedSettings'
import { DataViewerTab } from './DataViewerTab'
import { showHexDataFaq, showNonceFaq } from './faqs'
import { readCall, readTxData } from './readTxData'
import { SettingTitle } from './SettingTitle'

/**
 * Fifteen digits stay below Number.MAX_SAFE_INTEGER, which has sixteen, so Number(nonce) in
 * TxConfirmActions is exact.
 */
const maxNonceDigits = 15

/** The nonce, which can be changed, and the raw data of the transactions. */
export function TxAdvancedSettings({ hasNonce }: { hasNonce: boolean }) {
  const { formatMessage } = useIntl()
  const { current: actions } = useSignatureConfirmActions()
  const [unsignedTxs] = useUnsignedTxsAtom()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [{ nonce }] = useTxAdvancedSettingsAtom()
  const [{ isSubmitting }] = useSendTxStatusAtom()
  const dataGroup = unsignedTxs.flatMap((unsignedTx, index) => {
    // One transaction gives the titles DATA and ABI; two give DATA 1, ABI 1, DATA 2 and ABI 2.
    // DataViewerTab needs them to differ.
    const number = unsignedTxs.length > 1 ? ` ${index + 1}` : ''
    return [
      { title: `DATA${number}`, data: readTxData(unsignedTx) },
      { title: `ABI${number}`, data: readCall(decodedTxs[index]) },
    ]
  })
  // While decoding is not done, readCall gets undefined and gives '', so this may turn true later.
  const hasData = dataGroup.some(({ data }) => data)
  if (!hasNonce && !hasData) return null

  const nonceTitle = formatMessage({ id: ETranslations.global_nonce })
  return (
    <AdvancedSettings>
      {hasNonce && (
        <YStack gap="$2">
          <SettingTitle title={nonceTitle} onExplain={showNonceFaq} />
          <Input
            keyboardType="number-pad"
            aria-label={nonceTitle}
            maxLength={maxNonceDigits}
            disabled={isSubmitting}
            placeholder={String(unsignedTxs[0]?.nonce ?? '')}
            value={nonce}
            onChangeText={(text) => actions.updateTxAdvancedSettings({ nonce: text.replace(/\D/g, '') })}
          />
        </YStack>
      )}
      {hasData && (
        <YStack gap="$2">
          <SettingTitle
            title={formatMessage({ id: ETranslations.global_hex_data_default })}
            onExplain={showHexDataFaq}
          />
          <DataViewerTab dataGroup={dataGroup} showCopy />
        </YStack>
      )}
    </AdvancedSettings>
  )
}
