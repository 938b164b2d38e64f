import { Anchor } from '@components/index'

/** Opens an address outside of the app. */
export const FooterLink = ({ label, href }: { label: string; href: string }) => (
  <Anchor
    href={href}
    size="$bodyMd"
    color="$textSubdued"
    textDecorationLine="none"
    px="$2"
    py="$1"
    borderRadius="$2"
    hoverStyle={{ bg: '$bgHover' }}
    pressStyle={{ bg: '$bgActive' }}
  >
    {label}
  </Anchor>
)
