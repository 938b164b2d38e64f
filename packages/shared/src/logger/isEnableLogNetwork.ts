import { KELVRA_HEALTH_CHECK_URL } from '@shared/endpoints/serverCalls'

/** Whether the reply to a request gets a line. Health checks come by the dozen and would bury the rest. */
export const isEnableLogNetwork = (url = ''): boolean => url !== '' && !url.includes(KELVRA_HEALTH_CHECK_URL)
