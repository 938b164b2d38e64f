/*
 * Renders two breadcrumb items, of which the first replaces the current page with the programme's
 * first one, while the second names the open page and so has no handler.
 */
import { useIntl } from 'react-intl'
import { Breadcrumb } from '@components/index'
import { useReplaceToReferFriends } from '@kit/hooks/useReferFriends'
import { ETranslations } from '@shared/locale/ETranslations'

/** The way back to the programme's first page. */
export function BreadcrumbSection({ secondItemLabel }: { secondItemLabel: string }) {
  const { formatMessage } = useIntl()
  const replaceToReferFriends = useReplaceToReferFriends()
  return (
    <Breadcrumb
      px="$5"
      py="$2"
      items={[
        { label: formatMessage({ id: ETranslations.global_overview }), onClick: replaceToReferFriends },
        { label: secondItemLabel },
      ]}
    />
  )
}
