/*
 * Draws a site as a row with its logo, and a text that was typed as a row that leads to a web
 * search.
 */
import { useIntl } from 'react-intl'
import { SiteRow } from '@kit/components/SiteRow/SiteRow'
import { isTypedText } from '@kit/utils/browser/searchItems'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappItem } from '@shared/types/dappItem'

type UniversalSearchDappItemProps = { dapp: DappItem; onPress: () => void }

/** A site, or the way to the web's search engine. */
export function UniversalSearchDappItem({ dapp, onPress }: UniversalSearchDappItemProps) {
  const { formatMessage } = useIntl()
  const { name, url, logo } = dapp
  // Typed text has no logo of its own worth showing, so it gets an icon and a subtitle instead;
  // the title stays `name` in both cases.
  const look = isTypedText(dapp)
    ? ({
        icon: 'SearchOutline',
        subtitle: formatMessage({ id: ETranslations.explore_search_the_web }),
      } as const)
    : { logo }
  return <SiteRow title={name} url={url} {...look} onPress={onPress} />
}
