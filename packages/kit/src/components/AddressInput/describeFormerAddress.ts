import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Warns that a name stands for another address than when it was last paid. */
export const describeFormerAddress = ({
  name,
  formerAddress: address,
}: {
  name: string
  formerAddress: string
}): string => appLocale.intl.formatMessage({ id: ETranslations.send_name_changed }, { name, address })
