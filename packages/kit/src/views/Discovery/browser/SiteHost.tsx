import { SizableText } from '@components/index'

/** Who owns a site stands at the end of its name: where there is no room for all, the beginning goes. */
export const SiteHost = ({ host }: { host: string }) => (
  <SizableText
    size="$bodyLgMedium"
    flex={1}
    textAlign="center"
    numberOfLines={1}
    style={{ writingDirection: 'rtl' }}
    userSelect="none"
    testID="browser-bar-host"
  >
    {/* Else "1-bank.com" would stand there as "bank.com-1". */}
    <bdi dir="ltr">{host}</bdi>
  </SizableText>
)
