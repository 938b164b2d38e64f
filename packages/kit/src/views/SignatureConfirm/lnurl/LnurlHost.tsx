import { SizableText, YStack } from '@components/index'

/** Whom the request comes from, by the only name that can't be made up. */
export const LnurlHost = ({ url, text }: { url: string; text?: string }) => (
  <YStack gap="$1" pb="$5" alignItems="center">
    <SizableText size="$headingLg" textAlign="center" wordBreak="break-word">
      {new URL(url).hostname}
    </SizableText>
    {text && (
      <SizableText color="$textSubdued" textAlign="center" wordBreak="break-word" numberOfLines={6}>
        {text}
      </SizableText>
    )}
  </YStack>
)
