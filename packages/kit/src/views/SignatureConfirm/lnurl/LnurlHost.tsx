import { SizableText, YStack } from '@components/index'
import { LightningDescription } from '../details/LightningDescription'

/** Whom the request comes from, by the only name that can't be made up. */
export const LnurlHost = ({
  url,
  text,
  description,
}: {
  url: string
  /** The wallet's own. */
  text?: string
  /** What the service says. */
  description?: string
}) => (
  <YStack gap="$5" pb="$5">
    <YStack gap="$1" alignItems="center">
      <SizableText size="$headingLg" textAlign="center">
        {new URL(url).hostname}
      </SizableText>
      {text && (
        <SizableText color="$textSubdued" textAlign="center">
          {text}
        </SizableText>
      )}
    </YStack>
    <LightningDescription text={description ?? ''} />
  </YStack>
)
