import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page, Skeleton, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnActionParams } from '@shared/routes'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { ProductHistory } from '../components/ProductHistory'
import { useEarnForm, type EarnForm } from './useEarnForm'

export const FormSkeleton = () => (
  <YStack px="$5" gap="$5">
    <Skeleton width="100%" height={116} borderRadius="$3" />
    <Skeleton width="70%" height="$5" />
    <Skeleton width="50%" height="$5" />
  </YStack>
)

/** A page with a form, once there is something to fill in. */
export function EarnFormPage({
  title,
  params,
  renderForm,
}: {
  title: ETranslations
  params: EarnActionParams
  /** `close` once the order was sent. */
  renderForm: (form: EarnForm, close: () => void) => ReactNode
}) {
  const { formatMessage } = useIntl()
  const form = useEarnForm(params)
  const network = useNetwork({ networkId: params.networkId })
  const navigation = useAppNavigation()
  const close = () => {
    navigation.pop()
    params.onSuccess?.()
  }
  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({ id: title }, { symbol: params.symbol })}
        headerRight={() =>
          form.result && (
            <ProductHistory
              product={{ ...params, accountId: form.result.account.accountId }}
              stakeTag={form.result.page.stakeTag}
              historyAction={form.result.page.history}
              onRefresh={form.run}
            />
          )
        }
      />
      <PageFrame
        LoadingSkeleton={FormSkeleton}
        loading={isLoadingState(form)}
        error={isErrorState(form)}
        onRefresh={form.run}
      >
        {form.result ? (
          renderForm(form.result, close)
        ) : (
          <Empty
            icon="WalletOutline"
            title={formatMessage({ id: ETranslations.swap_page_no_address }, { network: network?.name })}
          />
        )}
      </PageFrame>
    </Page>
  )
}
