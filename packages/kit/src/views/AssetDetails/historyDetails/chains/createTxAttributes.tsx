import { useIntl } from 'react-intl'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import type { TxAttribute } from './txAttributes'
import type { HistoryBlockProps } from './HistoryBlockProps'

/** Shows the facts that `read` finds. */
export const createTxAttributes = (read: (tx: HistoryBlockProps) => TxAttribute[]) =>
  function TxAttributes(tx: HistoryBlockProps) {
    const { formatMessage } = useIntl()
    const attributes = read(tx)
    if (attributes.length === 0) return null
    return (
      <InfoItemGroup>
        {attributes.map(({ label, value }) => {
          const text = typeof label === 'string' ? label : formatMessage(label)
          return (
            <InfoItem
              key={text}
              label={text}
              renderContent={typeof value === 'string' ? value : formatMessage(value, value.values)}
              showCopy={typeof value === 'string'}
            />
          )
        })}
      </InfoItemGroup>
    )
  }
