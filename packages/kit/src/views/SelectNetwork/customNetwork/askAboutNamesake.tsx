import { askQuestion } from '@kit/utils/askQuestion'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { CustomNetworkValues } from './CustomNetworkValues'
import { findNamesake } from './findNamesake'
import { listKnownNetworks } from './listKnownNetworks'
import { NamesakeWarning } from './NamesakeWarning'

/** Whoever says what to type here may pay with the coins of a chain of his own, under the name of a real one. */
export async function askAboutNamesake(values: CustomNetworkValues): Promise<boolean> {
  const namesake = findNamesake({ ...values, known: await listKnownNetworks() })
  if (!namesake) return true
  const { formatMessage } = appLocale.intl
  return askQuestion({
    tone: 'warning',
    icon: 'ErrorOutline',
    title: values.networkName.trim(),
    renderContent: <NamesakeWarning {...values} />,
    onConfirmText: formatMessage({ id: ETranslations.global_save }),
  })
}
