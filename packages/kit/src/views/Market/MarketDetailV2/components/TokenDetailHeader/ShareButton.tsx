import { useIntl } from 'react-intl'
import { HeaderIconButton, IconButton, InteractiveIcon, useShare, type SizeToken } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { buildTokenLink, type SharedToken } from './buildTokenLink'

/** Sends the address of the token's page to others. */
export function ShareButton({
  size,
  useIconButton = false,
  ...token
}: SharedToken & { size?: SizeToken; useIconButton?: boolean }) {
  const { formatMessage } = useIntl()
  const { shareText } = useShare()
  const button = {
    icon: 'ShareOutline',
    title: formatMessage({ id: ETranslations.explore_share }),
    onPress: () => void shareText(buildTokenLink(token)).catch(() => undefined),
  } as const
  if (useIconButton) return <IconButton {...button} variant="tertiary" size="medium" />
  return size ? <InteractiveIcon {...button} size={size} /> : <HeaderIconButton {...button} />
}
