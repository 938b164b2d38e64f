/*
 * Lists the steps that put a wallet on a device, in the order in which the given model asks for
 * them. The steps are constants that hold translation ids. SetUpGuide picks their order by device
 * type and translates them when it renders, so the text follows the current language.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { TutorialsList } from '@kit/components/TutorialsList/TutorialsList'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The details are shown below the title in the order given. Their ids also serve as React keys, so
 * an id may not occur twice within one item.
 */
type GuideItem = { title: ETranslations; details: readonly ETranslations[] }

const choose: GuideItem = {
  title: ETranslations.setup_choose_option_title,
  details: [
    ETranslations.setup_choose_option_create_new_wallet,
    ETranslations.setup_choose_option_import_wallet,
  ],
}
const pin: GuideItem = {
  title: ETranslations.setup_pin,
  details: [ETranslations.setup_pin_limit, ETranslations.setup_pin_reminder],
}
const phrase: GuideItem = {
  title: ETranslations.setup_recovery_phrase,
  details: [
    ETranslations.setup_recovery_phrase_write_down,
    ETranslations.setup_recovery_phrase_matches,
    ETranslations.setup_recovery_phrase_charging,
    ETranslations.setup_recovery_phrase_do_not_power_off,
  ],
}
/**
 * With no details, this step is a title alone.
 */
const follow: GuideItem = { title: ETranslations.setup_recovery_phrase_follow_instructions, details: [] }

/**
 * Compared one by one with a plain string in getSetUpGuide. A type that is not among these, also
 * an unknown one, gets the order with the PIN first.
 */
const { Tarnel, Tarnel1s, TarnelAumer, Zelk } = EDeviceType

/** Models with keys show the phrase before they ask for a PIN. */
const getSetUpGuide = (deviceType: string): readonly GuideItem[] =>
  [Tarnel, Tarnel1s, TarnelAumer, Zelk].some((type) => type === deviceType)
    ? [choose, phrase, pin, follow]
    : [choose, pin, phrase, follow]

/** How a wallet gets onto a device. */
export function SetUpGuide({ deviceType }: { deviceType: string }) {
  const { formatMessage } = useIntl()
  const tutorials = getSetUpGuide(deviceType).map(({ title, details }) => ({
    title: formatMessage({ id: title }),
    children: details.map((id) => (
      <SizableText key={id} color="$textSubdued">
        {formatMessage({ id })}
      </SizableText>
    )),
  }))
  return <TutorialsList tutorials={tutorials} p="$4" borderRadius="$4" bg="$bgSubdued" />
}
