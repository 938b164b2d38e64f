import { RawActions } from '@kit/components/RawActions/RawActions'
import { useExportActions } from './useExportActions'
import { useToolActions } from './useToolActions'

/** What is needed less often. */
export function WalletActionMore() {
  const sections = [useToolActions(), useExportActions()]
    .filter((items) => items.length > 0)
    .map((items) => ({ items }))
  return sections.length > 0 && <RawActions.More sections={sections} />
}
