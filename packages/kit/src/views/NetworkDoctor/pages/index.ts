/*
 * Maps the diagnosis modal's route to its page, which is imported on demand.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalNetworkDoctorPages, type ModalNetworkDoctorParamList } from '@shared/routes'

export const networkDoctorPages = {
  [EModalNetworkDoctorPages.NetworkDoctorResult]: page(() => import('./NetworkDoctorResult')),
} satisfies PageTable<ModalNetworkDoctorParamList>
