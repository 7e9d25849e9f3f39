export { LabDocumentScreen as default } from '@/labs/trends/document-screen';
