/** What happens while the user sends the logs to support. */
export enum ELogUploadStage {
  Collecting = 'Collecting',
  Uploading = 'Uploading',
  Success = 'Success',
  Failed = 'Failed',
}
