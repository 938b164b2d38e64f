import { SizableText } from '@components/index'

/** Who owns a site stands at the end of its name: where there is no room for all, the beginning goes. */
export const SiteHost = ({ host }: { host: string }) => (
  <SizableText
    size="$bodyLgMedium"
    flex={1}
    textAlign="center"
    numberOfLines={1}
    // Names of hosts have no letters that are written from the right.
    style={{ writingDirection: 'rtl' }}
    userSelect="none"
    testID="browser-bar-host"
  >
    {host}
  </SizableText>
)
