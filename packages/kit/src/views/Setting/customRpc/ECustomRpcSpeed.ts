export enum ECustomRpcSpeed {
  Fast = 'Fast',
  Normal = 'Normal',
  NotAvailable = 'NotAvailable',
}
