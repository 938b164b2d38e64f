/*
 * Fills the place of a blocked page with a warning whose only button closes the tab. There is no
 * way to go on to the page from here.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { EValidateUrlEnum } from '@shared/links/EValidateUrlEnum'
import { ETranslations } from '@shared/locale/ETranslations'

type BlockAccessViewProps = { urlValidateState: EValidateUrlEnum; onCloseTab: () => void }

/** In the place of a page that isn't opened, whatever leads there. */
export function BlockAccessView({ urlValidateState, onCloseTab }: BlockAccessViewProps) {
  const { formatMessage } = useIntl()
  // Only `InvalidPunycode` gets the risky domain text; every other state falls through to the one
  // about a connection that isn't private. Nothing is validated here, so the caller has to know
  // already that the page is blocked.
  const [title, description] =
    urlValidateState === EValidateUrlEnum.InvalidPunycode
      ? [ETranslations.explore_risky_domain, ETranslations.explore_risky_domain_warning]
      : [
          ETranslations.explore_connection_is_not_private,
          ETranslations.explore_connection_is_not_private_warning,
        ]
  return (
    <Empty
      flex={1}
      bg="$bgApp"
      icon="ErrorOutline"
      title={formatMessage({ id: title })}
      description={formatMessage({ id: description })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.explore_close_tab }),
        onPress: onCloseTab,
        testID: 'block-access-close-tab',
      }}
    />
  )
}
