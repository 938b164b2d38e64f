import type { NetworkDoctorReport } from '@shared/types/networkDoctor'
import { mergeConfig } from './doctorConfig'
import type { NetworkDoctorOptions } from './doctorConfig'
import { NetworkDoctor } from './NetworkDoctor'

/** Finds out where the way to the wallet server ends. */
export const runNetworkDoctor = (options: NetworkDoctorOptions = {}): Promise<NetworkDoctorReport> =>
  new NetworkDoctor(mergeConfig(options)).run()
