import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { ExchangeOption } from './ExchangeOption'
import { ReceiveOptions } from './ReceiveOptions'
import { useReceive } from './useReceive'

export function ReceiveSelectorContent() {
  const intl = useIntl()
  const receive = useReceive()
  const { vaultSettings } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <YStack gap="$3" py="$2">
      <ReceiveOptions
        icon="QrCodeOutline"
        title={intl.formatMessage({ id: ETranslations.receive_from_wallet })}
        subtitle={intl.formatMessage({ id: ETranslations.receive_from_wallet_desc })}
        onPress={receive}
      />
      {/* Some accounts are keys alone: no exchange pays to them. */}
      {!vaultSettings?.disabledSendAction && <ExchangeOption />}
    </YStack>
  )
}
