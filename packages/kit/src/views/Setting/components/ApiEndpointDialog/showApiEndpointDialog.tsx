import { Dialog } from '@components/index'
import { ApiEndpointList } from './ApiEndpointList'

export const showApiEndpointDialog = () =>
  Dialog.show({
    title: 'API Endpoint Management',
    showFooter: false,
    renderContent: <ApiEndpointList onRefresh={() => undefined} />,
  })
