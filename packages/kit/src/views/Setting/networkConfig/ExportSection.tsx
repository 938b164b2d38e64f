import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Stack } from '@components/index'
import { Section } from '@kit/components/Section/Section'
import { downloadAsFile } from '@kit/utils/downloadAsFile'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'

type ExportSectionProps<Entry> = {
  title: string
  filename: string
  load: () => Promise<Entry[] | undefined>
  write: (entries: Entry[]) => string
}

/** Hands out one kind of the previous version's data as a file, if there is any. */
export function ExportSection<Entry>({ title, filename, load, write }: ExportSectionProps<Entry>) {
  const { formatMessage } = useIntl()
  const [isLoading, setIsLoading] = useState(false)
  const [isEmpty, setIsEmpty] = useState(false)
  const exportFile = async () => {
    setIsLoading(true)
    await tryWithToast(async () => {
      const entries = await load()
      if (entries?.length) await downloadAsFile({ content: write(entries), filename })
      else setIsEmpty(true)
    })
    setIsLoading(false)
  }
  return (
    <Section title={title} titleProps={{ px: '$5' }}>
      <Stack px="$5">
        <Button size="large" loading={isLoading} disabled={isEmpty} onPress={exportFile}>
          {formatMessage({ id: isEmpty ? ETranslations.global_no_data : ETranslations.global_export })}
        </Button>
      </Stack>
    </Section>
  )
}
