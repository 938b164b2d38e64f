/*
 * Opens the referral rules outside the app. Where `md` holds, only an icon is drawn and the text
 * becomes its title, so the button still has a name; on wider screens the text is the label.
 */
import { useIntl } from 'react-intl'
import { Button, IconButton, useMedia } from '@components/index'
import { REFERRAL_HELP_LINK } from '@shared/constants/buildSettings'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

export function RulesButton() {
  const { md } = useMedia()
  const rules = useIntl().formatMessage({ id: ETranslations.referral_global_rules })
  const look = { variant: 'tertiary', icon: 'QuestionmarkOutline' } as const
  const open = () => openUrlExternal(REFERRAL_HELP_LINK)
  if (md) return <IconButton {...look} title={rules} onPress={open} />
  return (
    <Button {...look} onPress={open}>
      {rules}
    </Button>
  )
}
