/*
 * Moves through the pages by one, or by a dialog to a page of the user's choice. It holds no
 * state: `page` comes from the caller and each change goes back through `onChange`.
 */
import { useIntl } from 'react-intl'
import { Button, IconButton, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { lastPage } from './planBatch'
import { showBatchCreateAccountPreviewPageNumberDialog } from './showBatchCreateAccountPreviewPageNumberDialog'

/** Of more pages than anybody turns one by one. */
export function PageTurner({ page, onChange }: { page: number; onChange: (page: number) => void }) {
  // Pages run from 1 to `lastPage`, and each arrow is disabled at its end. At ten a page,
  // 2147483648 accounts make 214748365 pages, the last with 8.
  const { formatMessage } = useIntl()
  return (
    <XStack alignItems="center" justifyContent="space-between">
      <IconButton
        icon="ChevronLeftOutline"
        title={formatMessage({ id: ETranslations.global_previous_page })}
        variant="tertiary"
        disabled={page <= 1}
        onPress={() => onChange(page - 1)}
      />
      <Button
        variant="tertiary"
        onPress={() =>
          showBatchCreateAccountPreviewPageNumberDialog({
            page,
            // The dialog submits an object of form values, of which the page itself is passed on.
            onSubmit: (values) => onChange(values.page),
          })
        }
      >
        {formatMessage({ id: ETranslations.global_page_number }, { page })}
      </Button>
      <IconButton
        icon="ChevronRightOutline"
        title={formatMessage({ id: ETranslations.global_next_page })}
        variant="tertiary"
        disabled={page >= lastPage}
        onPress={() => onChange(page + 1)}
      />
    </XStack>
  )
}
