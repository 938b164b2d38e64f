/*
 * Draws a small button with an outward arrow that opens the release history outside the app. The
 * address is a build setting, so the button needs no props and can stand on any page.
 */
import { useIntl } from 'react-intl'
import { Button } from '@components/index'
import { RELEASE_HISTORY_URL } from '@shared/constants/buildSettings'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

/** Leads to the notes of all versions. */
export function ViewUpdateHistory() {
  const { formatMessage } = useIntl()
  return (
    <Button
      size="small"
      alignSelf="flex-start"
      iconAfter="ArrowTopRightOutline"
      onPress={() => openUrlExternal(RELEASE_HISTORY_URL)}
    >
      {formatMessage({ id: ETranslations.update_update_history })}
    </Button>
  )
}
