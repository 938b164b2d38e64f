import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import {
  ActionList,
  withStaticProperties,
  XStack,
  type ActionListProps,
  type IconName,
  type StackProps,
} from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ActionItem, type ActionItemProps } from './ActionItem'

type ActionProps = Partial<ActionItemProps>

const createAction = ({ name, labelId, icon }: { name: string; labelId: ETranslations; icon: IconName }) => {
  const Action = ({ label, ...props }: ActionProps) => {
    const intl = useIntl()
    return (
      <ActionItem
        icon={icon}
        variant="primary"
        {...props}
        label={label ?? intl.formatMessage({ id: labelId })}
      />
    )
  }
  Action.displayName = `${name}Action`
  return Action
}

function More(list: Pick<ActionListProps, 'sections' | 'disabled'>) {
  const intl = useIntl()
  const title = intl.formatMessage({ id: ETranslations.global_more })
  return (
    <ActionList
      {...list}
      title={title}
      floatingPanelProps={{ width: '$60' }}
      renderTrigger={<ActionItem icon="DotHorOutline" label={title} />}
    />
  )
}

const Row = ({ children, ...props }: StackProps & { children: ReactNode }) => (
  <XStack
    flexWrap="wrap"
    justifyContent="space-around"
    gap="$2"
    $gtSm={{ justifyContent: 'flex-start', gap: '$6' }}
    {...props}
  >
    {children}
  </XStack>
)

/** What can be done with an account or a token. */
export const RawActions = withStaticProperties(Row, {
  Send: createAction({ name: 'Send', labelId: ETranslations.global_send, icon: 'ArrowTopOutline' }),
  Receive: createAction({
    name: 'Receive',
    labelId: ETranslations.global_receive,
    icon: 'ArrowBottomOutline',
  }),
  Swap: createAction({ name: 'Swap', labelId: ETranslations.global_swap, icon: 'SwapHorOutline' }),
  Staking: createAction({
    name: 'Staking',
    labelId: ETranslations.wallet_tron_trx_staking,
    icon: 'Layers3Solid',
  }),
  More,
})
