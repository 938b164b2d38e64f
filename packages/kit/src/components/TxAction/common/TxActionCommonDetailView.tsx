/*
 * Lays out the details of one action: an overview row, a divider, up to three rows for the
 * parties, and the network. Callers pass only what they know, and rows without content disappear.
 * describeAddress fits this, as its content is empty when there is no address.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Divider, SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { InfoItem } from '../../InfoItem/InfoItem'
import { InfoItemGroup } from '../../InfoItem/InfoItemGroup'
import { NetworkInfoItem } from '../../InfoItem/NetworkInfoItem'
import type { TxActionAvatar } from './TxActionAvatar'
import { TxActionCommonAvatar } from './TxActionCommonAvatar'

/**
 * The title replaces the translated default label of the row.
 */
export type TxActionDetail = { title?: string; content?: ReactNode; description?: { content?: ReactNode } }

type TxActionCommonDetailViewProps = {
  /**
   * A string as content gets the heading style. Any other node is drawn as it is and has to bring
   * its own.
   */
  overview: { title: string; avatar?: TxActionAvatar; content: ReactNode }
  source?: TxActionDetail
  target?: TxActionDetail
  applyFor?: TxActionDetail
  networkId: string
}

export function TxActionCommonDetailView(props: TxActionCommonDetailViewProps) {
  const { overview, source, target, applyFor, networkId } = props
  const { formatMessage } = useIntl()
  // The spread takes a missing detail as an empty one, which the filter then drops for lack of
  // content, even if it has a title or description. The label comes with each entry because it
  // also serves as the React key, which stays the same when a neighbouring row is dropped.
  const details = [
    { ...source, label: ETranslations.content__from },
    { ...target, label: ETranslations.content__to },
    { ...applyFor, label: ETranslations.global_for },
  ].filter(({ content }) => content)
  return (
    <InfoItemGroup>
      <InfoItem
        label={overview.title}
        renderContent={
          <>
            {overview.avatar && <TxActionCommonAvatar avatar={overview.avatar} />}
            {typeof overview.content === 'string' ? (
              <SizableText size="$headingSm" maxWidth="$96" flexGrow={1} flexShrink={1}>
                {overview.content}
              </SizableText>
            ) : (
              overview.content
            )}
          </>
        }
      />
      <Divider width="100%" my="$2" />
      {details.map(({ label, title, content, description }) => (
        <InfoItem
          key={label}
          label={title ?? formatMessage({ id: label })}
          renderContent={content}
          description={description?.content}
        />
      ))}
      <NetworkInfoItem networkId={networkId} />
    </InfoItemGroup>
  )
}
