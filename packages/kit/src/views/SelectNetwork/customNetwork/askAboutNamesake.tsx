import { askQuestion } from '@kit/utils/askQuestion'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { CustomNetworkValues } from './CustomNetworkValues'
import { findNamesakes } from './findNamesakes'
import { listKnownNetworks } from './listKnownNetworks'
import { NamesakeWarnings } from './NamesakeWarnings'

/** Whoever says what to type here may pay with the coins of a chain of his own, under the name of a real one. */
export async function askAboutNamesake(values: CustomNetworkValues): Promise<boolean> {
  const { byName } = findNamesakes({ ...values, known: await listKnownNetworks() })
  if (!byName) return true
  const { formatMessage } = appLocale.intl
  return askQuestion({
    tone: 'warning',
    icon: 'ErrorOutline',
    title: values.networkName.trim(),
    renderContent: <NamesakeWarnings {...values} />,
    onConfirmText: formatMessage({ id: ETranslations.global_save }),
  })
}
