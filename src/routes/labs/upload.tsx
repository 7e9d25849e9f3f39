export { LabUploadScreen as default } from '@/records/labs/upload/upload-screen';
