/*
 * Draws the body of the dialogs shown after a scan. One view takes a payment that was already read
 * from a code and works out its amount by itself. The other prints any text in a selectable box of
 * limited height that scrolls.
 */
import { useIntl } from 'react-intl'
import { ScrollView, SizableText, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { NetworkInfoItem } from '@kit/components/InfoItem/NetworkInfoItem'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { QRCodeResult } from '@shared/types/qrCode'
import { parseOnChainAmount } from './parseOnChainAmount'
import type { ScannedPayment } from './readPayment'

/** Who is to be paid, and how much of the network's own coin. Tokens have to be looked up first. */
export function ScannedPaymentView({
  payment: { address, network },
  result,
  isNetworkNamed,
}: {
  payment: ScannedPayment
  result: QRCodeResult
  /** The code says so itself. */
  isNetworkNamed: boolean
}) {
  const { formatMessage } = useIntl()
  const { symbol, decimals } = network
  // The empty address stands for the network's own coin, so a code that names a token gives an
  // empty amount here and the heading is left out. With 18 decimals, an Ethereum value of
  // 1000000000000000000 is shown as 1.
  const { result: amount } = usePromiseResult(
    () => parseOnChainAmount(result, { address: '', decimals }),
    [result, decimals],
  )
  const recipient = <Address address={address} networkId={network.id} />
  // A bare address may fit several networks, so neither network nor amount is claimed for it. The
  // return has to stay below the hooks, which must run on every render.
  if (!isNetworkNamed) return recipient
  return (
    <YStack>
      {amount && (
        <SizableText size="$heading3xl" fontVariant="tabular-nums" pb="$2">
          {writeTokenAmount({ amount, symbol })}
        </SizableText>
      )}
      <NetworkInfoItem networkId={network.id} />
      <InfoItem label={formatMessage({ id: ETranslations.global_recipient })} renderContent={recipient} />
    </YStack>
  )
}

/** Whatever else a code said, letter by letter. */
export const ScannedText = ({ text }: { text: string }) => (
  <ScrollView style={{ maxHeight: 240 }}>
    <SizableText
      p="$3.5"
      borderRadius="$3"
      bg="$bgStrong"
      fontFamily="$monoRegular"
      wordBreak="break-all"
      userSelect="text"
    >
      {text}
    </SizableText>
  </ScrollView>
)
