/** The words on the question controls, by key. Each layout has its own. */
export interface QuestionCaptions {
  selectOne: string;
  /** In a grid. Without it, `selectOne` stands there too. */
  selectOneInGrid?: string;
  selectSeveral: string;
  confirmSeveral: string;
  scanItem: string;
  takeTemperature: string;
  /** Names the button beside a number that was entered. */
  enterAgain: string;
  /** Shown beside the name of a question's document. Without it, the document's size is not shown. */
  documentSize?: string;
  /** In an empty text field. Without it, each question brings its own hint. */
  enterText?: string;
  enterAddInfo: string;
  addPhoto: string;
  addFile: string;
  addOptionalPhoto: string;
  addOptionalFile: string;
  /** The text of a button for both photos and files. */
  addPhotoOrFile: string;
  /** The note above the button for an optional photo. */
  photoIsOptional: string;
  /** The note above photos that are there, where more can be added. */
  morePhotosAreOptional?: string;
  fileIsOptional?: string;
}

export const QUESTION_CAPTIONS: QuestionCaptions = {
  selectOne: 'sollant.clipboard30.chooseOption',
  selectSeveral: 'sollant.clipboard30.selectOption',
  confirmSeveral: 'task.taskQuestionList.Save',
  scanItem: 'sollant.clipboard30.scanItem',
  takeTemperature: 'sollant.clipboard30.capture',
  enterAgain: 'common.edit',
  enterText: 'sollant.clipboard30.enterText',
  enterAddInfo: 'sollant.clipboard30.enterText',
  addPhoto: 'task.TaskAttachment.CapturePhoto',
  addFile: 'task.TaskAttachment.UploadFile',
  addOptionalPhoto: 'task.TaskAttachment.CapturePhoto',
  addOptionalFile: 'task.TaskAttachment.UploadFile',
  addPhotoOrFile: 'sollant.clipboard30.takePhotoOrUpload',
  photoIsOptional: 'sollant.clipboard30.addPhotosOptional',
  morePhotosAreOptional: 'sollant.clipboard30.addPhotosOptional',
};

export const TICKET_CAPTIONS: QuestionCaptions = {
  ...QUESTION_CAPTIONS,
  selectOne: 'task.taskQuestionList.Chooseitem',
  selectOneInGrid: 'common.selectone',
  takeTemperature: 'task.taskQuestionList.TakeTemperature',
};

export const CLASSIC_CAPTIONS: QuestionCaptions = {
  selectOne: 'common.selectone',
  selectSeveral: 'common.selectOptions',
  confirmSeveral: 'common.Done',
  scanItem: 'additionalTranslation.ScanUPC',
  takeTemperature: 'task.taskQuestionList.TakeTemperature',
  enterAgain: 'additionalTranslation.ReEnter',
  documentSize: 'task.taskQuestionList.megabytes',
  enterAddInfo: 'task.nodeView.EnterAdditionalInformation',
  addPhoto: 'task.TaskAttachment.CapturePhoto',
  addFile: 'task.TaskAttachment.UploadFile',
  addOptionalPhoto: 'task.TaskAttachment.CapturePhotoOnly',
  addOptionalFile: 'task.TaskAttachment.UploadAFile',
  addPhotoOrFile: 'task.TaskAttachment.TakeOrUpload',
  photoIsOptional: 'task.TaskAttachment.AddPhotoIfDesired',
  fileIsOptional: 'task.TaskAttachment.AddFileIfDesired',
};
