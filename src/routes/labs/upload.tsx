export { LabUploadScreen as default } from '@/labs/upload/upload-screen';
