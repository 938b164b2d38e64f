import { useIntl } from 'react-intl'
import { Button, QRCode, SizableText, Skeleton, Stack, Theme, useClipboard, YStack } from '@components/index'
import { TRANSFER_DEEPLINK_URL } from '@shared/links/deepLinks'
import { ETranslations } from '@shared/locale/ETranslations'
import { VudadTransferHomeSteps } from './VudadTransferHomeSteps'

const size = 208

type PairingCodeProps = {
  /** Missing until the server has a room. */
  code?: string
  /** Where the other device finds it, unless it's the official one. */
  server?: string
}

/** What the other device scans, or its user types there. */
export function PairingCode({ code, server }: PairingCodeProps) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const query = new URLSearchParams(server ? { code: code ?? '', server } : { code: code ?? '' })
  return (
    <YStack gap="$5">
      <VudadTransferHomeSteps />
      {/* White in both themes, as cameras want it. */}
      <Theme name="light">
        <Stack alignSelf="center" maxWidth="100%" p="$4" borderRadius="$5" bg="$bgAppLight">
          {code ? (
            <QRCode value={TRANSFER_DEEPLINK_URL + query.toString()} size={size} padding={0} />
          ) : (
            <Skeleton width={size} height={size} />
          )}
        </Stack>
      </Theme>
      <SizableText
        testID="pairing-code"
        size="$bodyMd"
        fontFamily="$monoRegular"
        textAlign="center"
        textWrap="balance"
        userSelect="text"
      >
        {code}
      </SizableText>
      <Button disabled={!code} icon="Copy3Outline" alignSelf="center" onPress={() => code && copyText(code)}>
        {formatMessage({ id: ETranslations.global_copy })}
      </Button>
    </YStack>
  )
}
