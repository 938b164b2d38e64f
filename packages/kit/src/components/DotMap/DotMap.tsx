import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DotMapBase } from './DotMapBase'
import { mnemonicToDotMapValues, type DotMapRowData } from './mnemonicToDotMapValues'

const plateRows = 12

/** Rows to be left empty. */
const fillPlate = (rows: readonly DotMapRowData[], first: number): DotMapRowData[] =>
  Array.from({ length: plateRows }, (_, at) => rows[at] ?? { index: first + at, values: [] })

function Side({ rows, caption }: { rows: readonly DotMapRowData[]; caption: string }) {
  return (
    <YStack gap="$3">
      <DotMapBase items={rows} />
      <SizableText size="$bodyMdMedium" color="$textSubdued" textAlign="center">
        {caption}
      </SizableText>
    </YStack>
  )
}

/** A phrase as dots on a plate, and on its back where the phrase is longer. */
export function DotMap({ mnemonic }: { mnemonic: string }) {
  const { formatMessage } = useIntl()
  const rows = useMemo(() => mnemonicToDotMapValues(mnemonic), [mnemonic])
  return (
    <YStack gap="$8">
      <Side rows={rows.slice(0, plateRows)} caption={formatMessage({ id: ETranslations.dorvek_front })} />
      {rows.length > plateRows && (
        <Side
          rows={fillPlate(rows.slice(plateRows), plateRows + 1)}
          caption={formatMessage({ id: ETranslations.dorvek_back }, { count: rows.length })}
        />
      )}
    </YStack>
  )
}
